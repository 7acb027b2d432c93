import { api } from "../api";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export const devicesConfigExportV1Api = api
  .enhanceEndpoints({ addTagTypes: ["devicesConfigExportV1", "devicesConfigBackupsV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      postDevicesConfigExportV1: build.mutation<ServiceAnswer, { deviceId: string; notes: string }>({
        query: post("v1/devices/config/export"),
        invalidatesTags: ["devicesConfigExportV1", "devicesConfigBackupsV1"],
      }),
    }),
  });

export const { usePostDevicesConfigExportV1Mutation } = devicesConfigExportV1Api;
