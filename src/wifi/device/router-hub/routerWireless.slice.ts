import { api } from "~/services/api";
import { optimistically, patchOne } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import { store } from "~/services/store";
import { storedRecord } from "~/services/storedRecord";
import type { RouterWirelessSettings } from "./RouterWirelessSettings";

type OfDevice = { deviceId: string };

const reads = api.enhanceEndpoints({ addTagTypes: ["routerWirelesssettingsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getRouterWirelesssettingsV1: build.query<RouterWirelessSettings, OfDevice>({
      query: get("v1/router/wirelesssettings"),
      providesTags: ["routerWirelesssettingsV1"],
    }),
  }),
});

const { getRouterWirelesssettingsV1 } = reads.endpoints;

const routerWirelessApi = reads.injectEndpoints({
  endpoints: (build) => ({
    putRouterWirelesssettingsV1: build.mutation<unknown, OfDevice & RouterWirelessSettings>({
      query: put("v1/router/wirelesssettings"),
      invalidatesTags: ["routerWirelesssettingsV1"],
      onQueryStarted({ deviceId, ...settings }, mutation) {
        optimistically(
          mutation,
          patchOne(getRouterWirelesssettingsV1, { deviceId }, (cached) => Object.assign(cached, settings)),
        );
      },
    }),
  }),
});

export const { useGetRouterWirelesssettingsV1Query } = routerWirelessApi;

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
