import { api } from "~/services/api";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

export type NetworkKeys = { deviceNetworkKey?: string; locationNetworkKey?: string };

const networkKeyApi = api.injectEndpoints({
  endpoints: (build) => ({
    getDevicesNetworkkeyV1: build.query<NetworkKeys, { deviceId: string }>({ query: get("v1/devices/networkkey"), keepUnusedDataFor: 0 }),
    putDevicesNetworkkeyV1: build.mutation<ServiceAnswer, { deviceId: string; networkKey: string; saveToLocation: boolean }>({
      query: put("v1/devices/networkkey"),
    }),
  }),
});

export const { usePutDevicesNetworkkeyV1Mutation } = networkKeyApi;

export const storedNetworkKeys = (deviceId: string) => storedRecord(networkKeyApi.endpoints.getDevicesNetworkkeyV1, { deviceId });
