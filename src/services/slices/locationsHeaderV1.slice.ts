/*
 * Reads the header of one location into the shared cache. The scan mutation patches this entry by
 * the same `{ locationId }` argument and later refreshes it by its tag.
 */
import { api } from "../api";
import { get } from "../requests";
import type { LocationHeader } from "./LocationHeader";

export const locationsHeaderV1Api = api.enhanceEndpoints({ addTagTypes: ["locationsHeaderV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getLocationsHeaderV1: build.query<LocationHeader, { locationId: string }>({
      query: get("v1/locations/header"),
      providesTags: ["locationsHeaderV1"],
    }),
  }),
});

export const { useGetLocationsHeaderV1Query } = locationsHeaderV1Api;
