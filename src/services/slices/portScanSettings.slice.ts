/*
 * Reads and writes the ports that are scanned, kept per agent, per location and as defaults. An
 * agent's list is also its location's, so a write to the agent updates both cache entries and
 * invalidates both tags. `storedAgentPorts` gives code outside components the agent's list on
 * demand.
 */
import { api } from "../api";
import { patchOne, patchOnSuccess, reportedLate } from "../cachePatches";
import { getListUnder, put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import { storedRecord } from "../storedRecord";

export type ScannedPort = {
  desc: string;
  port: number;
  protocol: "HTTP" | "HTTPS" | "SSH" | "TELNET" | "RAW";
  /** The entry comes from the default list. */
  default?: boolean;
};

/**
 * `deviceId` is optional in an answer, but the agent's write needs it and therefore wraps this
 * type in `Required`.
 */
export type PortScanSettings = { deviceId?: string; ports: ScannedPort[] };

/**
 * Shared by the three reads, so that they treat `ports` alike.
 */
const readPorts = getListUnder("ports");

/**
 * Both fields are part of the cache key, so the current and the default list of one device are
 * separate entries.
 */
type PortScanQuery = { deviceId: string; selection: "CURRENT" | "DEFAULT" };

export const portScanSettingsApi = api
  .enhanceEndpoints({
    addTagTypes: ["hubPortscansettingsV1", "locationsLocationIdPortscansettingsV1", "locationsPortscansettingsDefaultportsV1"],
  })
  .injectEndpoints({
    endpoints: (build) => ({
      getHubPortscansettingsV1: build.query<PortScanSettings, PortScanQuery>({
        query: readPorts("v1/hub/portscansettings"),
        providesTags: ["hubPortscansettingsV1"],
      }),
      /** The location's list is its agent's. */
      putHubPortscansettingsV1: build.mutation<ServiceAnswer, Required<PortScanSettings> & { locationId?: string }>({
        // `locationId` serves only to find the location's cache entry and is taken out before the
        // request is built.
        query: ({ locationId: _location, ...body }) => put("v1/hub/portscansettings")(body),
        onQueryStarted({ deviceId, locationId, ports }, mutation): void {
          const { getHubPortscansettingsV1, getLocationsLocationIdPortscansettingsV1 } = portScanSettingsApi.endpoints;
          const store = (settings: PortScanSettings) => {
            // The list is replaced and not merged, so ports that were removed disappear from the
            // cache as well.
            settings.ports = ports;
          };
          // The arguments have to equal those of the query, or no entry is found. Only "CURRENT"
          // is patched; the default list does not change with a write.
          const lists = [patchOne(getHubPortscansettingsV1, { deviceId, selection: "CURRENT" }, store)];
          // Without a `locationId` only the agent's entry is patched; the location's list still
          // becomes stale through its tag.
          if (locationId) lists.push(patchOne(getLocationsLocationIdPortscansettingsV1, { locationId }, store));
          // In both lists an entry is identified by its port number.
          patchOnSuccess(mutation, ...lists.map((list) => reportedLate(list, { itemKey: ["port"] })));
        },
        invalidatesTags: ["hubPortscansettingsV1", "locationsLocationIdPortscansettingsV1"],
      }),
      getLocationsLocationIdPortscansettingsV1: build.query<PortScanSettings, { locationId: string }>({
        query: readPorts("v1/locations/{locationId}/portscansettings"),
        providesTags: ["locationsLocationIdPortscansettingsV1"],
      }),
      putLocationsLocationIdPortscansettingsV1: build.mutation<ServiceAnswer, { locationId: string; ports: ScannedPort[] }>({
        query: put("v1/locations/{locationId}/portscansettings"),
        invalidatesTags: ["locationsLocationIdPortscansettingsV1"],
      }),
      getLocationsPortscansettingsDefaultportsV1: build.query<PortScanSettings, void>({
        query: readPorts("v1/locations/portscansettings/defaults"),
        providesTags: ["locationsPortscansettingsDefaultportsV1"],
      }),
    }),
  });

export const {
  useGetHubPortscansettingsV1Query,
  usePutHubPortscansettingsV1Mutation,
  useGetLocationsLocationIdPortscansettingsV1Query,
  usePutLocationsLocationIdPortscansettingsV1Mutation,
  useGetLocationsPortscansettingsDefaultportsV1Query,
} = portScanSettingsApi;

/**
 * Without a `selection` this uses the same arguments as the patch after a write, and so refers to
 * the same cache entry.
 */
export const storedAgentPorts = (deviceId: string, selection: PortScanQuery["selection"] = "CURRENT") =>
  storedRecord(portScanSettingsApi.endpoints.getHubPortscansettingsV1, { deviceId, selection });

/** @unlinked Reads on demand go through `storedRecord`. */
export const { useLazyGetLocationsLocationIdPortscansettingsV1Query, useLazyGetLocationsPortscansettingsDefaultportsV1Query } =
  portScanSettingsApi;
