/*
 * Declares the requests for a router's DHCP servers, VLANs and reservations, along with their
 * types. The reads are injected first because the writes refer to them when they patch the cache.
 * A successful write updates the cached answer in a way that allows for the router reporting its
 * changes late. DHCP servers are written one at a time, VLANs and reservations as complete lists.
 * The stored functions at the end give callers access to a record outside the query hooks.
 */
import { api } from "~/services/api";
import { mergeSettings, patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { del, getListUnder, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { withLists } from "~/services/withLists";
import { type OfRouter, ROUTER_REPORT_SECONDS } from "../routerRequests";
import { addressCount } from "./addressRange";

/**
 * One server per VLAN: the dialog refuses a taken vlanID, and the table uses it as the row key.
 * The gateway matters as well, as edits are matched by it in the cache.
 */
export type DhcpServerSubnet = {
  vlanID: number;
  name: string;
  gatewayIP: string;
  subnetMask: string;
  /** "None", "Relay" or "Server". */
  dhcpMode?: string;
  relayServer?: string;
  /**
   * Both ends belong to the range and are counted, so .90 to .100 holds 11 addresses.
   */
  ipRangeLow?: string;
  ipRangeHigh?: string;
  leaseTime?: number;
  /** "Proxy" or "Static". */
  dnsServerMode?: string;
  dns1?: string;
  dns2?: string;
  /**
   * Not entered in the form. It comes with the router's answer, and withServer works it out for
   * the cached entry in the meantime.
   */
  totalIPs?: number;
  /** The gateway under which the router knows a server that is being changed. */
  oldGatewayIP?: string;
};

export type LanVlan = {
  vlanID: number;
  description?: string;
  interVLANRouting?: boolean;
  deviceManagement?: boolean;
  /** `tagState` is "Untagged" or "Excluded". */
  port: { interface: string; tagState?: string }[];
};

export type DhcpReservation = { description?: string; enabled?: boolean; ip: string; mac: string };

/** Despite its name, `subnets` is one entry. */
type ServerChange = OfRouter & { subnets: DhcpServerSubnet };

/**
 * Kept apart from the writes so that the endpoints exist before the patch functions below name
 * them.
 */
const readsApi = api.injectEndpoints({
  endpoints: (build) => ({
    getRouterDhcpserversV1: build.query<{ subnets: DhcpServerSubnet[] }, OfRouter>({
      query: getListUnder("subnets")("v1/router/dhcpservers"),
    }),
    getRouterVlansV1: build.query<{ vlanConfig: LanVlan[] }, OfRouter>({
      query: getListUnder("vlanConfig")("v1/router/vlans"),
      // The table and the dialog call find, some and map on port without a check, so each VLAN
      // must carry that list.
      transformResponse: ({ vlanConfig }: { vlanConfig: LanVlan[] }) => ({
        vlanConfig: vlanConfig.map((vlan) => withLists(vlan, "port")),
      }),
    }),
    getRouterDhcpreservationsV1: build.query<{ reservations: DhcpReservation[] }, OfRouter>({
      query: getListUnder("reservations")("v1/router/dhcpreservations"),
      // Entries without a MAC address are dropped here, before any caller sees them. As
      // reservations are written back as a whole list, such entries also vanish from the router
      // with the next write.
      transformResponse: ({ reservations }: { reservations: DhcpReservation[] }) => ({
        reservations: reservations.filter(({ mac }) => mac),
      }),
    }),
  }),
});
const { getRouterDhcpserversV1, getRouterVlansV1, getRouterDhcpreservationsV1 } = readsApi.endpoints;

const LATE = { seconds: ROUTER_REPORT_SECONDS };

/**
 * Builds the cache patch for both adding and changing a server. oldGatewayIP is split off because
 * it serves to find the old entry and is no part of the stored one.
 */
function withServer({ deviceId, subnets: { oldGatewayIP, ...sent } }: ServerChange) {
  // The router counts them itself.
  const totalIPs = sent.dhcpMode === "Server" ? addressCount(sent.ipRangeLow, sent.ipRangeHigh) : 0;
  // The count is filled in so that the table need not wait for the router: a "Server" range from
  // .90 to .100 gives 11, another mode gives 0.
  const server = { ...sent, totalIPs };
  return patchOne(getRouterDhcpserversV1, { deviceId }, (answer) => {
    answer.subnets = [server, ...answer.subnets.filter(({ gatewayIP }) => ![oldGatewayIP, server.gatewayIP].includes(gatewayIP))];
  });
}

/**
 * Matches by vlanID, unlike withServer, since a deletion changes no gateway.
 */
function withoutServer({ deviceId, subnets: server }: ServerChange) {
  return patchOne(getRouterDhcpserversV1, { deviceId }, (answer) => {
    answer.subnets = answer.subnets.filter(({ vlanID }) => vlanID !== server.vlanID);
  });
}

const writesApi = api.injectEndpoints({
  endpoints: (build) => ({
    postRouterDhcpserversV1: build.mutation<ServiceAnswer, ServerChange>({
      query: post("v1/router/dhcpservers"),
      // The patch is applied only once the router has accepted the request, so a refused one
      // leaves the list as it was.
      onQueryStarted: (change, mutation) => patchOnSuccess(mutation, reportedLate(withServer(change), LATE)),
    }),
    putRouterDhcpserversV1: build.mutation<ServiceAnswer, ServerChange>({
      query: put("v1/router/dhcpservers"),
      onQueryStarted: (change, mutation) => patchOnSuccess(mutation, reportedLate(withServer(change), LATE)),
    }),
    deleteRouterDhcpserversV1: build.mutation<ServiceAnswer, ServerChange>({
      query: del("v1/router/dhcpservers"),
      onQueryStarted: (change, mutation) => patchOnSuccess(mutation, reportedLate(withoutServer(change), LATE)),
    }),
    putRouterVlansV1: build.mutation<ServiceAnswer, OfRouter & { vlanConfig: LanVlan[] }>({
      query: put("v1/router/vlans"),
      // The write carries the full vlanConfig, so a VLAN missing from it is one to be deleted.
      onQueryStarted: (write, mutation) => mergeSettings(mutation, getRouterVlansV1, write, LATE),
    }),
    putRouterDhcpreservationsV1: build.mutation<ServiceAnswer, OfRouter & { reservations: DhcpReservation[] }>({
      query: put("v1/router/dhcpreservations"),
      onQueryStarted: (write, mutation) => mergeSettings(mutation, getRouterDhcpreservationsV1, write, LATE),
    }),
  }),
});

export const { useGetRouterDhcpserversV1Query, useGetRouterVlansV1Query, useGetRouterDhcpreservationsV1Query } = readsApi;
export const {
  usePostRouterDhcpserversV1Mutation,
  usePutRouterDhcpserversV1Mutation,
  useDeleteRouterDhcpserversV1Mutation,
  usePutRouterVlansV1Mutation,
  usePutRouterDhcpreservationsV1Mutation,
} = writesApi;

/**
 * These take just a device ID and can be used in event handlers, where hooks may not be called.
 * The VLAN section reads the servers this way before a deletion.
 */
export const storedDhcpServers = (deviceId: string) => storedRecord(getRouterDhcpserversV1, { deviceId });
export const storedVlans = (deviceId: string) => storedRecord(getRouterVlansV1, { deviceId });
export const storedReservations = (deviceId: string) => storedRecord(getRouterDhcpreservationsV1, { deviceId });
