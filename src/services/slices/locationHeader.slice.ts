import { api } from "../api";
import { optimistically, patchOne, refreshLater } from "../cachePatches";
import { get, post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import type { LocationHeader } from "./LocationHeader";

export const locationHeaderApi = api.enhanceEndpoints({ addTagTypes: ["locationsHeaderV1", "locationsScanV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getLocationsHeaderV1: build.query<LocationHeader, { locationId: string }>({
      query: get("v1/locations/header"),
      providesTags: ["locationsHeaderV1"],
    }),
    postLocationsScanV1: build.mutation<ServiceAnswer, { locationId: string }>({
      query: post("v1/locations/scan"),
      invalidatesTags: ["locationsScanV1"],
      onQueryStarted({ locationId }, mutation): void {
        optimistically(
          mutation,
          patchOne(locationHeaderApi.endpoints.getLocationsHeaderV1, { locationId }, (header) => {
            header.isHubIdle = false;
            header.isScanning = true;
          }),
        );
        refreshLater(mutation, ["locationsHeaderV1"], 3000);
      },
    }),
  }),
});

export const { useGetLocationsHeaderV1Query, usePostLocationsScanV1Mutation } = locationHeaderApi;
