/*
 * Adds two mutations to the shared API, one that claims devices for a location and one that puts
 * them into inventory. Each marks cached lists as stale when it ends and asks for a further
 * refresh some time later.
 */
import { api } from "~/services/api";
import { refreshLater } from "~/services/cachePatches";
import { devicePlaceTags } from "~/services/devices/devicePatches";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

type InventoryItem = { deviceId: string; name: string; notes: string };
type ClaimItem = InventoryItem & { forceClaim: boolean; isProDevice: boolean; roomId?: string };

const staleTags = [...devicePlaceTags, "automationControllersV1"] as const;

const claimApi = api.enhanceEndpoints({ addTagTypes: staleTags }).injectEndpoints({
  endpoints: (build) => ({
    postDevicesClaimV1: build.mutation<ServiceAnswer, { locationId: string; items: ClaimItem[] }>({
      query: post("v1/devices/claim"),
      invalidatesTags: staleTags,
      async onQueryStarted({ locationId, items }, mutation) {
        // A new device takes a moment to report in, and a new agent to scan its network.
        refreshLater(mutation, [...devicePlaceTags], 20_000);
        refreshLater(mutation, ["locationsHeaderV1"], 30_000);
        // One Pro device among the items is enough to mark the location as scanning.
        if (!items.some((item) => item.isProDevice)) return;
        const key = `location-${locationId}-isScanning`;
        try {
          // The mark is set before the answer arrives, so it is there while the request runs. A
          // failed claim removes it in `catch`; after a success it stays, as nothing here clears
          // it.
          localStorage.setItem(key, new Date().toISOString());
          await mutation.queryFulfilled;
        } catch {
          localStorage.removeItem(key);
        }
      },
    }),
    postDevicesInventoryV1: build.mutation<ServiceAnswer, { items: InventoryItem[] }>({
      query: post("v1/devices/inventory"),
      invalidatesTags: ["devicesV1"],
      onQueryStarted: (_items, mutation) => refreshLater(mutation, ["devicesV1"], 20_000),
    }),
  }),
});

export const { usePostDevicesClaimV1Mutation, usePostDevicesInventoryV1Mutation } = claimApi;
