/*
 * Defines the reads and writes of a router's WAN settings in two versions of the service's API,
 * and keeps the cached answers in step with what was written. A successful write does not cause a
 * new read; instead the sent changes are patched into the cache, using the router's report time as
 * the delay. A write through the second version patches both records, as the two describe the same
 * WANs under different names. Changes are matched to WANs by place, so a caller must send them in
 * the router's order.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { readKey } from "~/services/lateReports";
import { put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { getWhole, type OfRouter, ROUTER_REPORT_SECONDS } from "../routerRequests";
import { type AdvancedWan, applyWanChanges, type RouterWanSettings, type WanPortChange } from "./wanSettings";

/** A WAN as the first version tells of it. `connection` and `dnsMode` are "DHCP" or "STATIC". */
export type OlderWanPort = Partial<
  Record<"name" | "mac" | "connection" | "ip" | "mask" | "gateway" | "dnsMode" | "dns1" | "dns2" | "duplex" | "setSpeed", string>
>;

/**
 * `advancedWan` may come bare, in a list or not at all. Wrapping and flattening brings all three
 * to one form: a record and a list holding it both give the record, and an absent one gives
 * undefined.
 */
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
      // The cached second version takes the changes as sent, but the older record needs them
      // translated first.
      onQueryStarted({ deviceId, wanPorts }, mutation): void {
        const patch = patchOne(wanApi.endpoints.getRouterWansettingsV2, { deviceId }, (answer) => applyWanChanges(answer, wanPorts));
        // There, `dnsMode` names the connection.
        const older = wanPorts.map(({ dnsMode: connection, ...wan }) => {
          // A sent "STATIC" gives connection "STATIC" and DNS mode "STATIC". A sent "DHCP" with
          // `useStaticDNS` gives connection "DHCP" but DNS mode "STATIC"; without it both are
          // "DHCP".
          return { ...wan, connection, dnsMode: connection === "STATIC" || wan.useStaticDNS ? "STATIC" : "DHCP" };
        });
        patchOnSuccess(mutation, reportedLate(patch, LATE), showOlderWans(deviceId, older));
      },
    }),
    getRouterWansettingsV1: build.query<{ wanPorts: OlderWanPort[] }, OfRouter>({ query: getWhole("v1/router/wansettings", "wanPorts") }),
    putRouterWansettingsV1: build.mutation<ServiceAnswer, WanChange>({
      query: put("v1/router/wansettings"),
      // The changes need no translation here, as `dnsMode` already has the older meaning.
      onQueryStarted: ({ deviceId, wanPorts }, mutation): void => patchOnSuccess(mutation, showOlderWans(deviceId, wanPorts)),
    }),
  }),
});

/** A WAN's addresses have two names each. */
const showOlderWans = (deviceId: string, changes: (WanPortChange & { connection?: string })[]) =>
  reportedLate(
    patchOne(wanApi.endpoints.getRouterWansettingsV1, { deviceId }, ({ wanPorts }) => {
      for (const [place, { name, connection, dnsMode, dns1, dns2, staticConnection }] of changes.entries()) {
        // A change without static addresses, as for a DHCP port, leaves all three undefined, and
        // the filter below then drops them.
        const { ip, mask, gateway } = staticConnection ?? {};
        const written = {
          name,
          connection,
          dnsMode,
          dns1,
          dns2,
          ip,
          mask,
          gateway,
          ipAddress: ip,
          subnetMask: mask,
          defaultGateway: gateway,
        };
        // `Object.assign` would copy undefined over a cached value, so fields that were not sent
        // are left out. An empty string stays in, because clearing an address is a real change.
        const sent = Object.entries(written).filter(([, value]) => value !== undefined);
        // A change whose place has no cached WAN lands in a throwaway object, so the older record
        // does not grow.
        Object.assign(wanPorts?.[place] ?? {}, Object.fromEntries(sent));
      }
    }),
    LATE,
  );

/** For a reader of the older record that has its own cache. */
export const olderWanKey = (deviceId: string) => readKey(wanApi.endpoints.getRouterWansettingsV1.name, { deviceId });

export const { useGetRouterWansettingsV2Query, usePutRouterWansettingsV2Mutation, usePutRouterWansettingsV1Mutation } = wanApi;

/**
 * Ties the second version's query to one router, so that a page can read the record and base a
 * change on a fresh one.
 */
export const storedWanSettings = (deviceId: string) => storedRecord(wanApi.endpoints.getRouterWansettingsV2, { deviceId });
export const storedOlderWanSettings = (deviceId: string) => storedRecord(wanApi.endpoints.getRouterWansettingsV1, { deviceId });
