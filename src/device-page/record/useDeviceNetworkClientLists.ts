import { api } from "~/services/api";
import { DeviceApiPath } from "~/services/devices/DeviceApiPath";
import { post } from "~/services/requests";

type NetworkClient = { Mac?: string; Ip?: string; Name?: string; Mfg?: string; [field: string]: unknown };

type ClientLists = Partial<Record<"networkDevices" | "wired" | "wireless", NetworkClient[]>>;

const clientListsApi = api.injectEndpoints({
  endpoints: (build) => ({
    postDevicesNetworkclientlistsV1: build.query<ClientLists, { deviceId: string }>({
      query: post(DeviceApiPath.NetworkClientLists),
      keepUnusedDataFor: 0,
    }),
  }),
});

const NO_CLIENTS: NetworkClient[] = [];

/** Read once for each device; a failure leaves the lists empty. */
export function useDeviceNetworkClientLists(deviceId = "") {
  const { currentData: lists, isFetching } = clientListsApi.usePostDevicesNetworkclientlistsV1Query({ deviceId }, { skip: !deviceId });
  return {
    networkDevices: lists?.networkDevices ?? NO_CLIENTS,
    wiredClients: lists?.wired ?? NO_CLIENTS,
    wirelessClients: lists?.wireless ?? NO_CLIENTS,
    isLoading: isFetching,
  };
}
