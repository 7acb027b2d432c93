/*
 * Injects a query that posts for a device's client lists, and hands them out as three arrays that
 * are never undefined. The answer is dropped from the cache once nothing uses it, so a later visit
 * asks again.
 */
import { api } from "~/services/api";
import { DeviceApiPath } from "~/services/devices/DeviceApiPath";
import { post } from "~/services/requests";
import type { NetworkClientLists } from "~/wifi/clients/NetworkClientLists";

const clientListsApi = api.injectEndpoints({
  endpoints: (build) => ({
    postDevicesNetworkclientlistsV1: build.query<NetworkClientLists, { deviceId: string }>({
      query: post(DeviceApiPath.NetworkClientLists),
      keepUnusedDataFor: 0,
    }),
  }),
});

/**
 * One shared array keeps the fallback's identity between renders, so effects and memos that depend
 * on a list do not run again.
 */
const NO_CLIENTS: never[] = [];

/** Read once for each device; a failure leaves the lists empty, and `read` tells of it. */
export function useDeviceNetworkClientLists(deviceId = "") {
  const read = clientListsApi.usePostDevicesNetworkclientlistsV1Query({ deviceId }, { skip: !deviceId });
  const lists = read.currentData;
  return {
    networkDevices: lists?.networkDevices ?? NO_CLIENTS,
    wiredClients: lists?.wired ?? NO_CLIENTS,
    wirelessClients: lists?.wireless ?? NO_CLIENTS,
    isLoading: read.isFetching,
    read,
  };
}
