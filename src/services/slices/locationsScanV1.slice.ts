/*
 * Starts a scan of a location and marks its cached header as scanning without waiting for the
 * answer. The header is read again later.
 */
import { api } from "../api";
import { optimistically, patchOne, refreshLater } from "../cachePatches";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import { locationsHeaderV1Api } from "./locationsHeaderV1.slice";

export const locationsScanV1Api = api.enhanceEndpoints({ addTagTypes: ["locationsScanV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postLocationsScanV1: build.mutation<ServiceAnswer, { locationId: string }>({
      query: post("v1/locations/scan"),
      invalidatesTags: ["locationsScanV1"],
      onQueryStarted({ locationId }, mutation) {
        optimistically(
          mutation,
          patchOne(locationsHeaderV1Api.endpoints.getLocationsHeaderV1, { locationId }, (header) => {
            header.isHubIdle = false;
            header.isScanning = true;
          }),
        );
        // The header's tag is missing from `invalidatesTags` because that would read it at once
        // and replace the patched flags with whatever the service reports by then.
        refreshLater(mutation, ["locationsHeaderV1"], 3000);
      },
    }),
  }),
});

export const { usePostLocationsScanV1Mutation } = locationsScanV1Api;
