/*
 * Adds a read and a write of a device's network keys to the shared `api`. A write prepares a patch
 * of the stored keys from its own arguments and ties it to the mutation, so that both describe the
 * same change.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

export type NetworkKeys = { deviceNetworkKey?: string; locationNetworkKey?: string };

const networkKeyApi = api.injectEndpoints({
  endpoints: (build) => ({
    getDevicesNetworkkeyV1: build.query<NetworkKeys, { deviceId: string }>({ query: get("v1/devices/networkkey"), keepUnusedDataFor: 0 }),
    putDevicesNetworkkeyV1: build.mutation<ServiceAnswer, { deviceId: string; networkKey: string; saveToLocation: boolean }>({
      query: put("v1/devices/networkkey"),
      onQueryStarted({ deviceId, networkKey, saveToLocation }, mutation): void {
        // RTK Query files a record by endpoint and arguments, so `{ deviceId }` must match what
        // `storedNetworkKeys` asks for.
        const keys = patchOne(networkKeyApi.endpoints.getDevicesNetworkkeyV1, { deviceId }, (stored) => {
          stored.deviceNetworkKey = networkKey;
          // Unless saved to the location too, its key stays: writing "b" over "a" and "a" leaves
          // "b" and "a".
          if (saveToLocation) stored.locationNetworkKey = networkKey;
        });
        patchOnSuccess(mutation, reportedLate(keys));
      },
    }),
  }),
});

export const { usePutDevicesNetworkkeyV1Mutation } = networkKeyApi;

export const storedNetworkKeys = (deviceId: string) => storedRecord(networkKeyApi.endpoints.getDevicesNetworkkeyV1, { deviceId });
