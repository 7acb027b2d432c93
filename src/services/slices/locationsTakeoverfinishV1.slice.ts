/*
 * Finishes the takeover of devices from other locations into this one, then makes the discovered
 * devices and the records tied to a device's place stale.
 */
import { api } from "../api";
import { devicePlaceTags } from "../devices/devicePatches";
import { put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

const staleTags = ["locationsTakeoverfinishV1", "locationsLocationIdDiscoveredDevicesV1", ...devicePlaceTags] as const;

export const locationsTakeoverfinishV1Api = api.enhanceEndpoints({ addTagTypes: staleTags }).injectEndpoints({
  endpoints: (build) => ({
    putLocationsTakeoverfinishV1: build.mutation<ServiceAnswer, { locationId: string; fromLocationIds: string[] }>({
      query: put("v1/locations/takeoverfinish"),
      // A refused takeover leaves the cache alone; a fixed list would invalidate on failure too.
      invalidatesTags: (_answer, failure) => (failure ? [] : staleTags),
    }),
  }),
});

export const { usePutLocationsTakeoverfinishV1Mutation } = locationsTakeoverfinishV1Api;
