import { api } from "../api";
import { patchAll, patchOnSuccess } from "../cachePatches";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import { devicesConfigBackupsV1Api } from "./devicesConfigBackupsV1.slice";

export const devicesConfigExportV1Api = api
  .enhanceEndpoints({ addTagTypes: ["devicesConfigExportV1", "devicesConfigBackupsV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      postDevicesConfigExportV1: build.mutation<ServiceAnswer, { deviceId: string; notes: string }>({
        query: post("v1/devices/config/export"),
        // Only the service knows the new backup. The lists count as changed, so that it is said when they can't be read again.
        onQueryStarted: (_backup, mutation) =>
          patchOnSuccess(
            mutation,
            patchAll(devicesConfigBackupsV1Api.endpoints.getDevicesConfigBackupsV1, () => {}),
          ),
        invalidatesTags: ["devicesConfigExportV1", "devicesConfigBackupsV1"],
      }),
    }),
  });

export const { usePostDevicesConfigExportV1Mutation } = devicesConfigExportV1Api;
