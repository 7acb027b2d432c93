/*
 * Adds the wireless bridge endpoints and their connection test to the shared `api`, so that they
 * use its store and cache. Creating, updating and deleting carry no tags, so none of them
 * refetches anything by itself. The test is wired by tag instead: when a run has finished, its tag
 * is invalidated and RTK Query reads each result in use again.
 */
import { api } from "~/services/api";
import { del, get, getListUnder, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

/** The access points are MAC addresses; the first is the wired one. */
export type BridgeSettings = { ssid: string; radio: string; accessPoint1: string; accessPoint2: string };
/**
 * Only `id`, `enabled` and `status` are certain; a reader has to cope with each setting being
 * absent.
 */
export type BridgeTemplate = Partial<BridgeSettings> & { id: string; enabled: boolean; status: boolean };
export type WirelessBridgeOption = { macAddress: string; available: boolean };
export type ConnectionTestResult = { metrics?: { label: string; value: string; rating: string }[] };

type OfLocation = { locationId: string };
type OfBridge = OfLocation & { id: string };

/**
 * The tag bears no device id, so a run for one device also refetches the results in use for
 * others.
 */
export const wirelessBridgesApi = api.enhanceEndpoints({ addTagTypes: ["wifiBridgeTestV1"] }).injectEndpoints({
  endpoints: (build) => ({
    /** Whoever writes reads this again, and waits for the answer. */
    getWirelessBridgeOptions: build.query<{ options: WirelessBridgeOption[]; cloudBridgeTemplates?: BridgeTemplate[] }, OfLocation>({
      query: getListUnder("options")("v1/wifi/bridges"),
    }),
    createWirelessBridge: build.mutation<ServiceAnswer, OfLocation & Partial<BridgeSettings> & { enable: boolean }>({
      query: post("v1/wifi/bridges"),
    }),
    /** What is left out stays as it is. */
    updateWirelessBridge: build.mutation<ServiceAnswer, OfBridge & Partial<BridgeSettings & { enable: boolean }>>({
      query: put("v1/wifi/bridges"),
    }),
    deleteWirelessBridge: build.mutation<ServiceAnswer, OfBridge>({ query: del("v1/wifi/bridges") }),
    runBridgeConnectionTest: build.mutation<ConnectionTestResult, { deviceId: string }>({
      query: post("v1/wifi/bridges/test"),
      invalidatesTags: ["wifiBridgeTestV1"],
    }),
    getBridgeConnectionTest: build.query<ConnectionTestResult, { deviceId: string }>({
      query: get("v1/wifi/bridges/test"),
      providesTags: ["wifiBridgeTestV1"],
    }),
  }),
});
