import { api } from "../api";
import { optimistically } from "../cachePatches";
import { devicePlaceTags, dropDevice } from "../devices/devicePatches";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

const staleTags = [...devicePlaceTags, "devicesDetailsV1"] as const;

export const devicesTransferV1Api = api.enhanceEndpoints({ addTagTypes: staleTags }).injectEndpoints({
  endpoints: (build) => ({
    /** Without `locationId` the device goes to the inventory. */
    postDevicesTransferV1: build.mutation<ServiceAnswer, { deviceId: string; locationId?: string }>({
      query: post("v1/devices/transfer"),
      invalidatesTags: (_answer, failure) => (failure ? [] : staleTags),
      onQueryStarted: ({ deviceId }, mutation) => optimistically(mutation, dropDevice(deviceId)),
    }),
  }),
});

export const { usePostDevicesTransferV1Mutation } = devicesTransferV1Api;
