import { api } from "../api";
import { optimistically, patchOne } from "../cachePatches";
import { get, put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export type PoePortSettings = {
  number: number;
  /** "AUTO" while PoE is on, "DISABLED" while it is off. */
  maxPowerAllocation: string;
  /** Watts. */
  powerConsumption?: number | string;
  [field: string]: unknown;
};

export type PoeSettings = { settings: PoePortSettings[] };

export const switchPoesettingsV1Api = api.enhanceEndpoints({ addTagTypes: ["switchPoesettingsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getSwitchPoesettingsV1: build.query<PoeSettings, { deviceId: string }>({
      query: get("v1/switch/poesettings"),
      providesTags: ["switchPoesettingsV1"],
    }),
    /** Takes the whole list. Current-generation switches have `putSwitchPoeonoffV1` instead. */
    putSwitchPoesettingsV1: build.mutation<ServiceAnswer, PoeSettings & { deviceId: string }>({
      query: put("v1/switch/poesettings"),
      invalidatesTags: ["switchPoesettingsV1"],
      onQueryStarted({ deviceId, settings }, mutation): void {
        const patch = patchOne(switchPoesettingsV1Api.endpoints.getSwitchPoesettingsV1, { deviceId }, (cached) => {
          // Field by field, so that an undo takes back nothing of a later write.
          for (const port of cached.settings)
            Object.assign(
              port,
              settings.find(({ number }) => number === port.number),
            );
        });
        optimistically(mutation, patch);
      },
    }),
  }),
});

export const { useGetSwitchPoesettingsV1Query, usePutSwitchPoesettingsV1Mutation } = switchPoesettingsV1Api;
