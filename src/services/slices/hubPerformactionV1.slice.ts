import { api } from "../api";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export type HubAction = { action: unknown; hubDeviceId: string; protocol: string; targetDeviceId: string };

export const hubPerformactionV1Api = api.enhanceEndpoints({ addTagTypes: ["hubPerformactionV1", "devicesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postHubPerformactionV1: build.mutation<ServiceAnswer, HubAction>({
      query: post("v1/hub/performaction"),
      invalidatesTags: ["hubPerformactionV1", "devicesV1"],
    }),
  }),
});

export const { usePostHubPerformactionV1Mutation } = hubPerformactionV1Api;
