import { api } from "~/services/api";
import { optimistically, patchOne, patchOnSuccess, refreshLater } from "~/services/cachePatches";
import { del, get, post, put } from "~/services/requests";
import { storedRecord } from "~/services/storedRecord";
import type { WapGuestNetworkConfig, WapNetworkConfig, WapNetworkStatus, WapSystemConfig } from "./WapNetworkConfig";
import { WAP_APPLY_MS, WAP_NETWORK_PATH, wapPaths } from "./wap.constants";

type OfDevice = { deviceId: string };
type NetworkKey = OfDevice & { networkIndex?: number };
type GuestKey = OfDevice & { interface: string; opMode?: string };

// A write finds a cached read only under exactly the argument that it was read with.
const networkKey = (deviceId: string, networkIndex?: number): NetworkKey => ({
  deviceId,
  ...(networkIndex !== undefined && { networkIndex }),
});
const guestKey = (deviceId: string, radio: string, opMode?: string): GuestKey => ({
  deviceId,
  interface: radio,
  ...(opMode && { opMode }),
});

const reads = api
  .enhanceEndpoints({ addTagTypes: ["wapNetworkstatusV1", "wapNetworkconfigV1", "wapGuestnetworkconfigV1", "wapSystemconfigV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getWapNetworkstatusV1: build.query<WapNetworkStatus, OfDevice>({
        query: get(wapPaths.networkStatus),
        providesTags: ["wapNetworkstatusV1"],
      }),
      /** Without an index: the defaults and the `metaData` for a new network. */
      getWapNetworkconfigV1: build.query<WapNetworkConfig, NetworkKey>({
        query: get(wapPaths.networkConfig),
        providesTags: ["wapNetworkconfigV1"],
      }),
      getWapGuestnetworkconfigV1: build.query<WapGuestNetworkConfig, GuestKey>({
        query: get(wapPaths.guestNetworkConfig),
        providesTags: ["wapGuestnetworkconfigV1"],
      }),
      getWapSystemconfigV1: build.query<WapSystemConfig, OfDevice>({
        query: get(wapPaths.systemConfig),
        providesTags: ["wapSystemconfigV1"],
      }),
    }),
  });

const { getWapNetworkstatusV1, getWapNetworkconfigV1, getWapGuestnetworkconfigV1 } = reads.endpoints;

export const wapApi = reads.injectEndpoints({
  endpoints: (build) => ({
    updateWapNetworkConfig: build.mutation<unknown, NetworkKey & WapNetworkConfig>({
      query: put(wapPaths.networkConfig),
      onQueryStarted({ deviceId, networkIndex, ...settings }, mutation) {
        optimistically(
          mutation,
          patchOne(getWapNetworkconfigV1, networkKey(deviceId, networkIndex), (config) => Object.assign(config, settings)),
          patchOne(getWapNetworkstatusV1, { deviceId }, ({ networks }) => {
            const entry = networkIndex !== undefined && networks?.find((network) => network.networkIndex === networkIndex);
            if (entry) Object.assign(entry, settings);
          }),
        );
        refreshLater(mutation, ["wapNetworkconfigV1", "wapNetworkstatusV1"], WAP_APPLY_MS);
      },
    }),
    updateWapGuestNetworkConfig: build.mutation<unknown, GuestKey & WapGuestNetworkConfig>({
      query: put(wapPaths.guestNetworkConfig),
      onQueryStarted({ deviceId, interface: radio, opMode, ...settings }, mutation) {
        optimistically(
          mutation,
          patchOne(getWapGuestnetworkconfigV1, guestKey(deviceId, radio, opMode), (config) => Object.assign(config, settings)),
          patchOne(getWapNetworkstatusV1, { deviceId }, ({ guestNetworks }) => {
            const entry = guestNetworks?.find((network) => network.interface === radio);
            if (entry) Object.assign(entry, settings);
          }),
        );
        refreshLater(mutation, ["wapGuestnetworkconfigV1", "wapNetworkstatusV1"], WAP_APPLY_MS);
      },
    }),
    createWapNetwork: build.mutation<unknown, OfDevice & WapNetworkConfig & { SSID?: string }>({
      query: post(WAP_NETWORK_PATH),
      invalidatesTags: ["wapNetworkstatusV1"],
      onQueryStarted: (_network, mutation) => refreshLater(mutation, ["wapNetworkstatusV1"], WAP_APPLY_MS),
    }),
    deleteWapNetwork: build.mutation<unknown, OfDevice & { networkIndex: number; ssid?: string }>({
      query: del(WAP_NETWORK_PATH),
      onQueryStarted({ deviceId, networkIndex }, mutation) {
        const dropEntry = patchOne(getWapNetworkstatusV1, { deviceId }, (status) => {
          status.networks = status.networks?.filter((network) => network.networkIndex !== networkIndex);
        });
        patchOnSuccess(mutation, dropEntry);
        refreshLater(mutation, ["wapNetworkstatusV1"], WAP_APPLY_MS);
      },
    }),
  }),
});

export const {
  useGetWapNetworkstatusV1Query,
  useGetWapSystemconfigV1Query,
  useUpdateWapNetworkConfigMutation,
  useUpdateWapGuestNetworkConfigMutation,
  useCreateWapNetworkMutation,
  useDeleteWapNetworkMutation,
} = wapApi;

export const GUEST_OP_MODE = "AP";

export const storedNetworkStatus = (deviceId: string) => storedRecord(getWapNetworkstatusV1, { deviceId });

export const storedNetworkConfig = (deviceId: string, networkIndex?: number) =>
  storedRecord(getWapNetworkconfigV1, networkKey(deviceId, networkIndex));

export const storedGuestConfig = (deviceId: string, radio: string) =>
  storedRecord(getWapGuestnetworkconfigV1, guestKey(deviceId, radio, GUEST_OP_MODE));
