/*
 * Reads how far a takeover has come. The endpoint does not poll, so a component that follows a
 * running takeover has to set an interval or refetch.
 */
import { api } from "../api";
import { get } from "../requests";

export type TakeoverFoundLocation = {
  locationId: string;
  locationName: string;
  location1pDeviceCount: number;
  transferredDevices: { model: string; macAddress: string }[];
};

/**
 * `found` can be absent, and `isRunning` does not tell whether it is there, so check both.
 */
export type TakeoverStatus = { isRunning: boolean; found?: { locations: TakeoverFoundLocation[]; deviceTotal: number } };

export const locationsTakeoverstatusV1Api = api.enhanceEndpoints({ addTagTypes: ["locationsTakeoverstatusV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getLocationsTakeoverstatusV1: build.query<TakeoverStatus, { locationId: string }>({
      query: get("v1/locations/takeoverstatus"),
      providesTags: ["locationsTakeoverstatusV1"],
    }),
  }),
});

export const { useGetLocationsTakeoverstatusV1Query } = locationsTakeoverstatusV1Api;
