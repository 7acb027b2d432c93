import { api } from "../api";
import { optimistically } from "../cachePatches";
import { patchDevice } from "../devices/devicePatches";
import { put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export const devicesNotificationsV1Api = api.enhanceEndpoints({ addTagTypes: ["devicesDetailsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    putDevicesNotificationsV1: build.mutation<ServiceAnswer, { deviceId: string; enable: boolean }>({
      query: put("v1/devices/notifications"),
      invalidatesTags: ["devicesDetailsV1"],
      onQueryStarted: ({ deviceId, enable }, mutation) =>
        optimistically(mutation, ...patchDevice(deviceId, { hasNotificationsEnabled: enable })),
    }),
  }),
});

export const { usePutDevicesNotificationsV1Mutation } = devicesNotificationsV1Api;
