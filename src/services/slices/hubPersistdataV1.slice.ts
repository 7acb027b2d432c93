import { api } from "../api";
import { refreshLater } from "../cachePatches";
import { put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export type PersistedProtocolProperty = { protocol: string; property: string; value: string };

type PersistedData = { hubDeviceId: string; targetDeviceId: string; persistData: PersistedProtocolProperty[] };

// The hub first has to reach the device with the new values.
export const HUB_REPORT_DELAY_MS = 10_000;

export const hubPersistdataV1Api = api.enhanceEndpoints({ addTagTypes: ["hubPersistdataV1", "devicesDetailsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    putHubPersistdataV1: build.mutation<ServiceAnswer, PersistedData>({
      query: put("v1/hub/persistdata"),
      invalidatesTags: ["hubPersistdataV1", "devicesDetailsV1"],
      onQueryStarted: (_data, mutation) => refreshLater(mutation, ["devicesDetailsV1"], HUB_REPORT_DELAY_MS),
    }),
  }),
});

export const { usePutHubPersistdataV1Mutation } = hubPersistdataV1Api;
