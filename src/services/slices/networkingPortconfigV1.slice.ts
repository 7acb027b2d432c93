/*
 * Reads a device's port configuration through v1 and writes it for both versions. During a write
 * the sent names go straight into the cached records, and the tags then have both versions read
 * again.
 */
import { api } from "../api";
import { optimistically, patchOne } from "../cachePatches";
import { get, put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import type { PortConfig } from "./NetworkPort";
import { networkingPortconfigV2Api } from "./networkingPortconfigV2.slice";

/**
 * Copies names only; other sent fields wait for the new read.
 */
function takeNames(cached: PortConfig, sent: PortConfig) {
  for (const list of ["lanPorts", "wanPorts"] as const) {
    for (const [place, { interface: address, name }] of (sent[list] ?? []).entries()) {
      // A sent port with an `interface` is found by it wherever it stands; without one its
      // position counts, so the second sent LAN port renames the second cached one. An unknown
      // `interface` changes nothing and does not fall back to the position.
      const port = address ? cached[list]?.find((known) => known.interface === address) : cached[list]?.[place];
      // An undefined name means "not sent", while an empty one is stored.
      if (port && name !== undefined) port.name = name;
    }
  }
}

export const networkingPortconfigV1Api = api
  .enhanceEndpoints({ addTagTypes: ["networkingPortconfigV1", "networkingPortconfigV2"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getNetworkingPortconfigV1: build.query<PortConfig, { deviceId: string }>({
        query: get("v1/networking/portconfig"),
        providesTags: ["networkingPortconfigV1"],
      }),
      /** The one write, whichever version was read. */
      putNetworkingPortconfigV1: build.mutation<ServiceAnswer, PortConfig & { deviceId: string }>({
        query: put("v1/networking/portconfig"),
        invalidatesTags: ["networkingPortconfigV1", "networkingPortconfigV2"],
        // The next write sends the cached list whole, and would bring the old names back if it came before the new read.
        onQueryStarted(sent, mutation): void {
          // Naming the API inside its own definition works because this runs only after the
          // constant is set.
          const reads = [
            networkingPortconfigV1Api.endpoints.getNetworkingPortconfigV1,
            networkingPortconfigV2Api.endpoints.getNetworkingPortconfigV2,
          ];
          optimistically(
            mutation,
            ...reads.map((read) => patchOne(read, { deviceId: sent.deviceId }, (cached) => takeNames(cached, sent))),
          );
        },
      }),
    }),
  });

export const { useGetNetworkingPortconfigV1Query, usePutNetworkingPortconfigV1Mutation } = networkingPortconfigV1Api;
