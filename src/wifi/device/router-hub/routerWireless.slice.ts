import { ROUTER_REPORT_SECONDS } from "~/network/routers/routerRequests";
import { api } from "~/services/api";
import { optimistically, patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { isSameData } from "~/services/isSameData";
import { get, put } from "~/services/requests";
import { store } from "~/services/store";
import { storedRecord } from "~/services/storedRecord";
import { RADIO_KEYS } from "../radios";
import { isGuestNetwork, networksOn, type RouterWirelessSettings } from "./RouterWirelessSettings";

type OfDevice = { deviceId: string };

const reads = api.enhanceEndpoints({ addTagTypes: ["routerWirelesssettingsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getRouterWirelesssettingsV1: build.query<RouterWirelessSettings, OfDevice>({
      query: get("v1/router/wirelesssettings"),
      providesTags: ["routerWirelesssettingsV1"],
    }),
  }),
});

export const { getRouterWirelesssettingsV1 } = reads.endpoints;

const REPORT = {
  seconds: ROUTER_REPORT_SECONDS,
  itemKey: ["name vlanId"],
};

/** What the router makes of a write: other networks end band steering, and one that was added can be deleted. */
function written(stored: RouterWirelessSettings, settings: RouterWirelessSettings): RouterWirelessSettings {
  const after = { ...stored, ...settings };
  for (const key of RADIO_KEYS) {
    if (isSameData(networksOn(after, key), networksOn(stored, key))) continue;
    const ssid = networksOn(after, key).map((network) => (isGuestNetwork(network) ? network : { canDelete: true, ...network }));
    Object.assign(after, { [key]: { ...after[key], ssid }, bandsteering: false });
  }
  return after;
}

const patchSettings = ({ deviceId, ...settings }: OfDevice & RouterWirelessSettings) =>
  reportedLate(
    patchOne(getRouterWirelesssettingsV1, { deviceId }, (cached) => Object.assign(cached, written(cached, settings))),
    REPORT,
  );

const routerWirelessApi = reads.injectEndpoints({
  endpoints: (build) => ({
    putRouterWirelesssettingsV1: build.mutation<unknown, OfDevice & RouterWirelessSettings>({
      query: put("v1/router/wirelesssettings"),
      invalidatesTags: ["routerWirelesssettingsV1"],
      onQueryStarted: (write, mutation) => optimistically(mutation, patchSettings(write)),
    }),
    /** The switch's node names the path. The networks travel along. */
    setRouterBandSteering: build.mutation<unknown, OfDevice & RouterWirelessSettings & { path: string }>({
      query: ({ path, ...body }) => ({ url: path, method: "PUT", body }),
      onQueryStarted: ({ path: _, ...write }, mutation) => patchOnSuccess(mutation, patchSettings(write)),
    }),
  }),
});

export const { useGetRouterWirelesssettingsV1Query, useSetRouterBandSteeringMutation } = routerWirelessApi;

export const storedWirelessSettings = (deviceId: string) => storedRecord(getRouterWirelesssettingsV1, { deviceId });

/** For callers that keep their own state. It goes through the request cache, so that both generations see one record. */
export const RouterActions = {
  getWirelessSettings: async ({ deviceId }: OfDevice) => ({ data: await storedWirelessSettings(deviceId).read() }),

  setWirelessSettings: ({ message, ...settings }: OfDevice & RouterWirelessSettings) =>
    store.dispatch(routerWirelessApi.endpoints.putRouterWirelesssettingsV1.initiate(settings, { track: false })).unwrap(),
};

/** The record is sent whole, so every change is laid over a fresh read. Nothing is sent when `change` throws. */
export function changeWirelessSettings(deviceId: string, change: (fresh: RouterWirelessSettings) => RouterWirelessSettings) {
  return storedWirelessSettings(deviceId).change((fresh) => RouterActions.setWirelessSettings({ ...change(fresh), deviceId }));
}
