import { api } from "../api";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export type UpgradeInvite = { locationId: string; excludeAssist?: boolean; preselectedSubscription?: string };

export const accountsAutomationLegacyUpgradesV1Api = api
  .enhanceEndpoints({ addTagTypes: ["accountsAutomationLegacyUpgradesV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      postAccountsAutomationLegacyUpgradesV1: build.mutation<ServiceAnswer, UpgradeInvite>({
        query: post("v1/accounts/automation/legacy-upgrades"),
        invalidatesTags: ["accountsAutomationLegacyUpgradesV1"],
      }),
    }),
  });

export const { usePostAccountsAutomationLegacyUpgradesV1Mutation } = accountsAutomationLegacyUpgradesV1Api;
