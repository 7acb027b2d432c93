/*
 * Posts a power cycle of some ports of one switch and shows its effect in the cached PoE settings
 * without waiting for the answer. The patch goes to the query cache of another slice, found by the
 * same `deviceId`.
 */
import { api } from "~/services/api";
import { optimistically, patchOne } from "~/services/cachePatches";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { switchPoesettingsV1Api } from "~/services/slices/switchPoesettingsV1.slice";
import type { PortNumber } from "./portRows";

const networkingCycleportpowerV1Api = api.enhanceEndpoints({ addTagTypes: ["networkingCycleportpowerV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postNetworkingCycleportpowerV1: build.mutation<ServiceAnswer, { deviceId: string; ports: PortNumber[] }>({
      query: post("v1/networking/cycleportpower"),
      invalidatesTags: ["networkingCycleportpowerV1"],
      onQueryStarted({ deviceId, ports }, mutation) {
        const patch = patchOne(switchPoesettingsV1Api.endpoints.getSwitchPoesettingsV1, { deviceId }, ({ settings }) => {
          // Only the draw goes to 0, as the allocation outlives a reboot. With `ports` [2], port 2
          // is cleared and port 1 keeps its draw.
          for (const port of settings) if (ports.includes(port.number)) port.powerConsumption = 0;
        });
        optimistically(mutation, patch);
      },
    }),
  }),
});

export const { usePostNetworkingCycleportpowerV1Mutation } = networkingCycleportpowerV1Api;
