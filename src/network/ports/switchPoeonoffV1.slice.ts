/*
 * Switches PoE on or off for single ports and patches the cached settings to match. The new
 * allocations come from `allocationAfter`, so the cache follows the same rule as other users of
 * that function. Both the write's own tag and that of the settings are invalidated.
 */
import { optimistically, patchOne } from "~/services/cachePatches";
import { put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { switchPoesettingsV1Api } from "~/services/slices/switchPoesettingsV1.slice";
import { allocationAfter, type PoeChange } from "./poeChanges";

const switchPoeonoffV1Api = switchPoesettingsV1Api.enhanceEndpoints({ addTagTypes: ["switchPoeonoffV1"] }).injectEndpoints({
  endpoints: (build) => ({
    putSwitchPoeonoffV1: build.mutation<ServiceAnswer, { deviceId: string; ports: PoeChange[] }>({
      query: put("v1/switch/poeonoff"),
      invalidatesTags: ["switchPoeonoffV1", "switchPoesettingsV1"],
      onQueryStarted({ deviceId, ports }, mutation) {
        const patch = patchOne(switchPoesettingsV1Api.endpoints.getSwitchPoesettingsV1, { deviceId }, ({ settings }) => {
          // Ports that `ports` does not name get their present allocation back.
          for (const port of settings) port.maxPowerAllocation = allocationAfter(ports, port);
        });
        optimistically(mutation, patch);
      },
    }),
  }),
});

export const { usePutSwitchPoeonoffV1Mutation } = switchPoeonoffV1Api;
