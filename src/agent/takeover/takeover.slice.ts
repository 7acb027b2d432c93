import { api } from "~/services/api";
import { optimistically, patchOne } from "~/services/cachePatches";
import { put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { locationsHeaderV1Api } from "~/services/slices/locationsHeaderV1.slice";
import { locationsTakeoverstatusV1Api } from "~/services/slices/locationsTakeoverstatusV1.slice";

const takeoverApi = api.enhanceEndpoints({ addTagTypes: ["devicesTakeoverV1"] }).injectEndpoints({
  endpoints: (build) => ({
    putDevicesTakeoverV1: build.mutation<ServiceAnswer, { deviceId: string; locationId: string }>({
      query: put("v1/devices/takeover"),
      invalidatesTags: ["devicesTakeoverV1"],
      onQueryStarted: ({ locationId }, mutation) =>
        optimistically(
          mutation,
          patchOne(locationsHeaderV1Api.endpoints.getLocationsHeaderV1, { locationId }, (header) => {
            Object.assign(header, { isHubIdle: false, isScanning: true, isTakeoverRunning: true });
          }),
          patchOne(locationsTakeoverstatusV1Api.endpoints.getLocationsTakeoverstatusV1, { locationId }, (status) => {
            status.isRunning = true;
            delete status.found;
          }),
        ),
    }),
  }),
});

export const { usePutDevicesTakeoverV1Mutation } = takeoverApi;
