import { api } from "../api";
import { patchOne, patchOnSuccess } from "../cachePatches";
import { patch } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import { accountsAutomationV2Api } from "./accountsAutomationV2.slice";

export const accountsAutomationLocationIdV1Api = api.enhanceEndpoints({ addTagTypes: ["accountsAutomationLocationIdV1"] }).injectEndpoints({
  endpoints: (build) => ({
    patchAccountsAutomationLocationIdV1: build.mutation<ServiceAnswer, { locationId: string; excludeAssist: boolean }>({
      query: patch("v1/accounts/automation/{locationId}"),
      onQueryStarted: ({ locationId, excludeAssist }, mutation) =>
        patchOnSuccess(
          mutation,
          patchOne(accountsAutomationV2Api.endpoints.getAccountsAutomationV2, { locationId }, ({ account }) => {
            if (account) account.excludeAssist = excludeAssist;
          }),
        ),
      invalidatesTags: ["accountsAutomationLocationIdV1"],
    }),
  }),
});

export const { usePatchAccountsAutomationLocationIdV1Mutation } = accountsAutomationLocationIdV1Api;
