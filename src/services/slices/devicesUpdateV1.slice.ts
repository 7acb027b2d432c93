import { api } from "../api";
import { optimistically } from "../cachePatches";
import { patchDevice } from "../devices/devicePatches";
import { put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export const devicesUpdateV1Api = api.enhanceEndpoints({ addTagTypes: ["devicesDetailsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    putDevicesV1: build.mutation<ServiceAnswer, { deviceId: string; name?: string; notes?: string }>({
      query: put("v1/devices"),
      invalidatesTags: ["devicesDetailsV1"],
      onQueryStarted: ({ deviceId, ...fields }, mutation) => optimistically(mutation, ...patchDevice(deviceId, fields)),
    }),
  }),
});

export const { usePutDevicesV1Mutation } = devicesUpdateV1Api;
