import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { getListUnder, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { RouterOption } from "../routerFields";
import { type OfRouter, ROUTER_REPORT_SECONDS } from "../routerRequests";
import { keepSources, type PortForwardingRule } from "./portRules";

export type PortForwardingSettings = {
  /** Every external port of a rule leads to one internal port. */
  usesSingleInternalPort?: boolean;
  rules: PortForwardingRule[];
  /** The values of these records are the external addresses on offer. */
  externalIp?: Record<string, string>[];
  protocol?: RouterOption[];
};

const readApi = api.injectEndpoints({
  endpoints: (build) => ({
    getRouterPortforwardingV1: build.query<PortForwardingSettings, OfRouter>({ query: getListUnder("rules")("v1/router/portforwarding") }),
  }),
});
const { getRouterPortforwardingV1 } = readApi.endpoints;

const writeApi = api.injectEndpoints({
  endpoints: (build) => ({
    putRouterPortforwardingV1: build.mutation<ServiceAnswer, OfRouter & Pick<PortForwardingSettings, "usesSingleInternalPort" | "rules">>({
      query: put("v1/router/portforwarding"),
      onQueryStarted({ deviceId, rules }, mutation) {
        const patch = patchOne(getRouterPortforwardingV1, { deviceId }, (settings) => {
          settings.rules = keepSources(rules, settings.rules);
        });
        patchOnSuccess(
          mutation,
          reportedLate(patch, {
            seconds: ROUTER_REPORT_SECONDS,
            itemKey: ["description internalIP internalPortRangeStart externalPortRangeStart protocol wanPortName"],
          }),
        );
      },
    }),
  }),
});

export const { useGetRouterPortforwardingV1Query } = readApi;
export const { usePutRouterPortforwardingV1Mutation } = writeApi;

export const storedPortForwarding = (deviceId: string) => storedRecord(getRouterPortforwardingV1, { deviceId });
