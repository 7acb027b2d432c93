/*
 * Adds the takeover status query and the request that starts a takeover to the shared api. A start
 * changes two cached records of the location before the service answers, its header and its
 * takeover status, and a refusal undoes both.
 */
import { api } from "~/services/api";
import { optimistically, patchOne } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { locationHeaderApi } from "~/services/slices/locationHeader.slice";
import { storedRecord } from "~/services/storedRecord";

export type TakeoverFoundLocation = {
  locationId: string;
  locationName: string;
  location1pDeviceCount: number;
  transferredDevices: { model: string; macAddress: string }[];
};

/**
 * A missing found means there is no result to show, which differs from a result with an empty list
 * of locations.
 */
export type TakeoverStatus = { isRunning: boolean; found?: { locations: TakeoverFoundLocation[]; deviceTotal: number } };

export const takeoverApi = api.enhanceEndpoints({ addTagTypes: ["locationsTakeoverstatusV1", "devicesTakeoverV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getLocationsTakeoverstatusV1: build.query<TakeoverStatus, { locationId: string }>({
      query: get("v1/locations/takeoverstatus"),
      providesTags: ["locationsTakeoverstatusV1"],
    }),
    putDevicesTakeoverV1: build.mutation<ServiceAnswer, { deviceId: string; locationId: string }>({
      query: put("v1/devices/takeover"),
      invalidatesTags: ["devicesTakeoverV1"],
      // The written void return type matters: takeoverApi is used inside its own definition, and
      // TypeScript could not infer its type through itself.
      onQueryStarted: ({ locationId }, mutation): void =>
        optimistically(
          mutation,
          patchOne(locationHeaderApi.endpoints.getLocationsHeaderV1, { locationId }, (header) => {
            Object.assign(header, { isHubIdle: false, isScanning: true, isTakeoverRunning: true });
          }),
          patchOne(takeoverApi.endpoints.getLocationsTakeoverstatusV1, { locationId }, (status) => {
            status.isRunning = true;
            // Otherwise the locations of an earlier scan would remain beside the running one.
            delete status.found;
          }),
        ),
    }),
  }),
});

export const { useGetLocationsTakeoverstatusV1Query, usePutDevicesTakeoverV1Mutation } = takeoverApi;

export const storedTakeoverStatus = (locationId: string) =>
  storedRecord(takeoverApi.endpoints.getLocationsTakeoverstatusV1, { locationId });
