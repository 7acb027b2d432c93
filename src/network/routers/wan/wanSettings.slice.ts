import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { getWhole, type OfRouter, ROUTER_REPORT_SECONDS } from "../routerRequests";
import { type AdvancedWan, applyWanChanges, type RouterWanSettings, type WanPortChange } from "./wanSettings";

/** A WAN as the first version tells of it. `connection` and `dnsMode` are "DHCP" or "STATIC". */
export type OlderWanPort = Partial<
  Record<"name" | "mac" | "connection" | "ip" | "mask" | "gateway" | "dnsMode" | "dns1" | "dns2" | "duplex" | "setSpeed", string>
>;

type WanAnswer = Omit<RouterWanSettings, "advancedWan"> & { advancedWan?: AdvancedWan | AdvancedWan[] };
type WanChange = OfRouter & { wanPorts: WanPortChange[]; multiWanConfig?: object };

const LATE = { seconds: ROUTER_REPORT_SECONDS };

// Nothing is invalidated: the router drops off the network after a write, and each page reads when it opens.
const wanApi = api.injectEndpoints({
  endpoints: (build) => ({
    getRouterWansettingsV2: build.query<RouterWanSettings, OfRouter>({
      query: getWhole("v2/router/wansettings", "wanPorts"),
      // Some routers wrap the record in a list.
      transformResponse: (answer: WanAnswer) => ({ ...answer, advancedWan: [answer.advancedWan].flat()[0] }),
    }),
    putRouterWansettingsV2: build.mutation<ServiceAnswer, WanChange>({
      query: put("v2/router/wansettings"),
      onQueryStarted({ deviceId, wanPorts }, mutation): void {
        const patch = patchOne(wanApi.endpoints.getRouterWansettingsV2, { deviceId }, (answer) => applyWanChanges(answer, wanPorts));
        patchOnSuccess(mutation, reportedLate(patch, LATE));
      },
    }),
    getRouterWansettingsV1: build.query<{ wanPorts: OlderWanPort[] }, OfRouter>({ query: getWhole("v1/router/wansettings", "wanPorts") }),
    putRouterWansettingsV1: build.mutation<ServiceAnswer, WanChange>({
      query: put("v1/router/wansettings"),
      onQueryStarted({ deviceId, wanPorts }, mutation): void {
        const patch = patchOne(wanApi.endpoints.getRouterWansettingsV1, { deviceId }, (answer) => {
          for (const [place, { dnsMode, dns1, dns2, staticConnection }] of wanPorts.entries()) {
            Object.assign(answer.wanPorts[place] ?? {}, { dnsMode, dns1, dns2, ...staticConnection });
          }
        });
        patchOnSuccess(mutation, reportedLate(patch, LATE));
      },
    }),
  }),
});

export const { useGetRouterWansettingsV2Query, usePutRouterWansettingsV2Mutation, usePutRouterWansettingsV1Mutation } = wanApi;

export const storedWanSettings = (deviceId: string) => storedRecord(wanApi.endpoints.getRouterWansettingsV2, { deviceId });
export const storedOlderWanSettings = (deviceId: string) => storedRecord(wanApi.endpoints.getRouterWansettingsV1, { deviceId });
