import { api } from "../api";
import { patch } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export const accountsAutomationLocationIdV1Api = api.enhanceEndpoints({ addTagTypes: ["accountsAutomationLocationIdV1"] }).injectEndpoints({
  endpoints: (build) => ({
    patchAccountsAutomationLocationIdV1: build.mutation<ServiceAnswer, { locationId: string; excludeAssist: boolean }>({
      query: patch("v1/accounts/automation/{locationId}"),
      invalidatesTags: ["accountsAutomationLocationIdV1"],
    }),
  }),
});

export const { usePatchAccountsAutomationLocationIdV1Mutation } = accountsAutomationLocationIdV1Api;
