/*
 * Reads the rooms of one location. The endpoint does not sort them, so a caller that needs them in
 * sequence has to go by `order`, where the first room has 1 and not 0.
 */
import { api } from "../api";
import { get } from "../requests";

export type Room = {
  id: string;
  name: string;
  nameInProject: string;
  /** From 1. */
  order: number;
  hideFromNavigator: boolean;
  /** The room called "Unassigned", which holds the devices that have no other. */
  isDefault: boolean;
  syncToProject: boolean;
};

export const locationsRoomsV1Api = api.enhanceEndpoints({ addTagTypes: ["locationsRoomsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getLocationsRoomsV1: build.query<{ items: Room[] }, { locationId: string }>({
      query: get("v1/locations/rooms"),
      providesTags: ["locationsRoomsV1"],
    }),
  }),
});

export const { useGetLocationsRoomsV1Query } = locationsRoomsV1Api;
