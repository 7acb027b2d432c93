/*
 * Reads and writes the settings of an access point that is configured on its own, and keeps the
 * cached answers in step with the writes. The reads are injected first, since each write patches
 * their cached entries by endpoint and argument. Config updates patch the cache before the answer
 * comes; adding and deleting do so only on success. Each of these also reads again after
 * WAP_APPLY_MS, because the access point lists its old state until then. The stored helpers at the
 * end build on the same endpoints and keys.
 */
import { api } from "~/services/api";
import { mergeSettings, optimistically, patchOne, patchOnSuccess, refreshLater, reportedLate } from "~/services/cachePatches";
import { del, get, post, put } from "~/services/requests";
import { storedRecord } from "~/services/storedRecord";
import {
  type WapGuestNetworkConfig,
  type WapNetworkConfig,
  type WapNetworkStatus,
  type WapSystemConfig,
  withAddedNetwork,
  withoutNetwork,
  withWrittenGuestNetwork,
  withWrittenNetwork,
  writtenConfig,
} from "./WapNetworkConfig";
import { WAP_APPLY_MS, WAP_NETWORK_PATH, WAP_REPORT, wapPaths } from "./wap.constants";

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

const { getWapNetworkstatusV1, getWapNetworkconfigV1, getWapGuestnetworkconfigV1, getWapSystemconfigV1 } = reads.endpoints;

/**
 * The list may follow later than the settings themselves, so the patches of it go through here to
 * carry WAP_REPORT.
 */
const patchStatus = (deviceId: string, revise: (status: WapNetworkStatus) => WapNetworkStatus) =>
  reportedLate(
    patchOne(getWapNetworkstatusV1, { deviceId }, (status) => Object.assign(status, revise(status))),
    WAP_REPORT,
  );

/**
 * Object.assign cannot drop a key, so credentials that the settings leave out are cleared only
 * because writtenConfig sets them to undefined.
 */
const writeInto = (settings: WapNetworkConfig) => (config: WapNetworkConfig) => void Object.assign(config, writtenConfig(config, settings));

export const wapApi = reads.injectEndpoints({
  endpoints: (build) => ({
    updateWapNetworkConfig: build.mutation<unknown, NetworkKey & WapNetworkConfig>({
      query: put(wapPaths.networkConfig),
      onQueryStarted({ deviceId, networkIndex, ...settings }, mutation) {
        const config = patchOne(getWapNetworkconfigV1, networkKey(deviceId, networkIndex), writeInto(settings));
        const status = patchStatus(deviceId, (list) => withWrittenNetwork(list, networkIndex, settings));
        // Without an index the list is left alone: a network that was just added has none either,
        // so undefined would match undefined and rename it.
        optimistically(mutation, reportedLate(config, WAP_REPORT), ...(networkIndex === undefined ? [] : [status]));
        refreshLater(mutation, ["wapNetworkconfigV1", "wapNetworkstatusV1"], WAP_APPLY_MS);
      },
    }),
    updateWapGuestNetworkConfig: build.mutation<unknown, GuestKey & WapGuestNetworkConfig>({
      query: put(wapPaths.guestNetworkConfig),
      onQueryStarted({ deviceId, interface: radio, opMode, ...settings }, mutation) {
        const config = patchOne(getWapGuestnetworkconfigV1, guestKey(deviceId, radio, opMode), writeInto(settings));
        const status = patchStatus(deviceId, (list) => withWrittenGuestNetwork(list, radio, settings));
        optimistically(mutation, reportedLate(config, WAP_REPORT), status);
        refreshLater(mutation, ["wapGuestnetworkconfigV1", "wapNetworkstatusV1"], WAP_APPLY_MS);
      },
    }),
    createWapNetwork: build.mutation<unknown, OfDevice & WapNetworkConfig & { SSID?: string }>({
      query: post(WAP_NETWORK_PATH),
      invalidatesTags: ["wapNetworkstatusV1"],
      // The request spells the name SSID, while the list holds ssid. With the interface "BOTH" the
      // list gains a row for each radio that does not have the name yet, and those rows have no
      // index until the list is read again.
      onQueryStarted({ deviceId, SSID, ...settings }, mutation) {
        patchOnSuccess(
          mutation,
          patchStatus(deviceId, (list) => withAddedNetwork(list, { ssid: SSID, ...settings })),
        );
        // The read that invalidatesTags sets off can still bring the old list, so another follows
        // once the change has had time to apply.
        refreshLater(mutation, ["wapNetworkstatusV1"], WAP_APPLY_MS);
      },
    }),
    deleteWapNetwork: build.mutation<unknown, OfDevice & { networkIndex: number; ssid?: string }>({
      query: del(WAP_NETWORK_PATH),
      // The row goes only after the deletion has succeeded, so a refused one leaves the list as it
      // was.
      onQueryStarted({ deviceId, networkIndex }, mutation) {
        patchOnSuccess(
          mutation,
          patchStatus(deviceId, (list) => withoutNetwork(list, networkIndex)),
        );
        refreshLater(mutation, ["wapNetworkstatusV1"], WAP_APPLY_MS);
      },
    }),
    /** The switch's node names the path. */
    setWapBandSteering: build.mutation<unknown, OfDevice & WapSystemConfig & { path: string }>({
      query: ({ path, ...body }) => ({ url: path, method: "PUT", body }),
      // The path only addresses the request and is left out, so that it does not end up in the
      // cached system settings.
      onQueryStarted: ({ path: _, ...write }, mutation): void => mergeSettings(mutation, getWapSystemconfigV1, write, WAP_REPORT),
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
  useSetWapBandSteeringMutation,
} = wapApi;

/**
 * Part of the key under which storedGuestConfig finds its entry, so a guest write has to pass the
 * same value to patch it.
 */
export const GUEST_OP_MODE = "AP";

export const storedNetworkStatus = (deviceId: string) => storedRecord(getWapNetworkstatusV1, { deviceId });

export const storedNetworkConfig = (deviceId: string, networkIndex?: number) =>
  storedRecord(getWapNetworkconfigV1, networkKey(deviceId, networkIndex));

export const storedGuestConfig = (deviceId: string, radio: string) =>
  storedRecord(getWapGuestnetworkconfigV1, guestKey(deviceId, radio, GUEST_OP_MODE));

export const storedSystemConfig = (deviceId: string) => storedRecord(getWapSystemconfigV1, { deviceId });
