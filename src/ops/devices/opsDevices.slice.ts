/*
 * Adds the requests of the device tools to the shared `api`, with the types they send and receive.
 * Some orders name the device by MAC address and others by ID; for the latter a page first calls
 * `lookupDeviceByMacAddress` and passes on the `_id` of the record. None of the endpoints declares
 * cache tags, so an order here causes no other query to be read again.
 */
import { api } from "~/services/api";
import { del, get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

/** A device that nobody has claimed has no name, dealer or place. */
export type OpsDeviceRecord = {
  /**
   * Goes out as `deviceId` in the requests for a server change and an app update.
   */
  _id: string;
  macAddress: string;
  deviceName?: string;
  model?: string;
  firmware?: string;
  connected: boolean;
  lastConnected?: string;
  deleted: boolean;
  dealerId?: string;
  companyName?: string;
  customerId?: string;
  customerName?: string;
  locationId?: string;
  locationName?: string;
};

/**
 * Shared by lookup, deletion and revocation as the whole argument, and the base of the two request
 * types below.
 */
export type AtMacAddress = { macAddress: string };

/** `port` is sent as text. */
export type CloudServer = {
  url: string;
  port: string;
  connection: "enabled" | "disabled";
  /**
   * Left out when there is none; the page turns an empty field into undefined.
   */
  cvmUrl?: string;
  velmoraEnable: boolean;
  pkiEnable: boolean;
};
export type NewDeviceRecord = AtMacAddress & { serviceTag: string; model: string };
export type LogRequest = AtMacAddress & { email: string };

export const opsDevicesApi = api.injectEndpoints({
  endpoints: (build) => ({
    lookupDeviceByMacAddress: build.query<OpsDeviceRecord, AtMacAddress>({ query: get("v1/ops/devices") }),
    deleteDevice: build.mutation<ServiceAnswer, AtMacAddress>({ query: del("v1/ops/devices") }),
    changeCloudServerUrl: build.mutation<ServiceAnswer, CloudServer & { deviceId: string }>({ query: post("v1/ops/cloudserver") }),
    invalidateDeviceSettingsCache: build.mutation<ServiceAnswer, { locationId: string }>({ query: post("v1/ops/cachebuster") }),
    /** A read that sends a mail: only for the lazy hook, which asks anew each time. */
    requestDeviceLogs: build.query<ServiceAnswer, LogRequest>({ query: get("v1/ops/logs") }),
    queueAppUpdate: build.mutation<ServiceAnswer, { deviceId: string; app: "VelmoraPro" }>({ query: post("v1/ops/appupdate") }),
    revokeCertificate: build.mutation<ServiceAnswer, AtMacAddress>({ query: post("v1/ops/revokecertificate") }),
    addDeviceRecord: build.mutation<ServiceAnswer, NewDeviceRecord>({ query: post("v1/ops/devicerecord") }),
  }),
});

/**
 * Both queries are exported as lazy hooks only, so they run when an operator submits and not when
 * a page is drawn.
 */
export const {
  useLazyLookupDeviceByMacAddressQuery,
  useDeleteDeviceMutation,
  useChangeCloudServerUrlMutation,
  useInvalidateDeviceSettingsCacheMutation,
  useLazyRequestDeviceLogsQuery,
  useQueueAppUpdateMutation,
  useRevokeCertificateMutation,
  useAddDeviceRecordMutation,
} = opsDevicesApi;
