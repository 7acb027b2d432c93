/*
 * Defines the read and the write of a router's firewall record. A write also goes to
 * mergeSettings, together with the read endpoint whose cached record it concerns. The settings
 * page uses the mutation hook along with storedFirewall, which binds the read to one device.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { getWhole, type OfRouter, ROUTER_REPORT_SECONDS } from "../routerRequests";

export type FirewallSwitch =
  | "enableFirewall"
  | "enableSPI"
  | "blockICMPBroadcast"
  | "dosPrevention"
  | "blockWAN"
  | "remoteManagement"
  | "multicastPassthrough"
  | "IPSecPassthrough"
  | "pptpPassthrough"
  | "enableDMZ";

/**
 * Each field may be missing, so undefined has to be told apart from false.
 */
export type FirewallConfig = Partial<Record<FirewallSwitch, boolean> & { remoteManagementPort: number; dmzIP: string }>;

const firewallApi = api.injectEndpoints({
  endpoints: (build) => ({
    getRouterFirewallV1: build.query<{ firewallConfig: FirewallConfig }, OfRouter>({
      query: getWhole("v1/router/firewall", "firewallConfig"),
    }),
    putRouterFirewallV1: build.mutation<ServiceAnswer, OfRouter & { firewallConfig: FirewallConfig }>({
      query: put("v1/router/firewall"),
      // The written void return type is needed because firewallApi is named inside its own
      // initializer, and inferring the type from there would be circular.
      onQueryStarted: (write, mutation): void =>
        mergeSettings(mutation, firewallApi.endpoints.getRouterFirewallV1, write, { seconds: ROUTER_REPORT_SECONDS }),
    }),
  }),
});

export const { usePutRouterFirewallV1Mutation } = firewallApi;

export const storedFirewall = (deviceId: string) => storedRecord(firewallApi.endpoints.getRouterFirewallV1, { deviceId });
