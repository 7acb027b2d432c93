import { api } from "../api";
import { get, patch } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import type { UpgradeInvite } from "./accountsAutomationLegacyUpgradesV1.slice";

export type UpgradeInviteStatus = "PENDING" | "ELIGIBLE" | "DECLINED" | "ACCEPTED" | "INELIGIBLE";

export const accountsAutomationLegacyUpgradesLocationIdV1Api = api
  .enhanceEndpoints({ addTagTypes: ["accountsAutomationLegacyUpgradesLocationIdV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getAccountsAutomationLegacyUpgradesLocationIdV1: build.query<{ status: UpgradeInviteStatus }, { locationId: string }>({
        query: get("v1/accounts/automation/legacy-upgrades/{locationId}"),
        providesTags: ["accountsAutomationLegacyUpgradesLocationIdV1"],
      }),
      patchAccountsAutomationLegacyUpgradesLocationIdV1: build.mutation<ServiceAnswer, UpgradeInvite & { resendInvite?: boolean }>({
        query: patch("v1/accounts/automation/legacy-upgrades/{locationId}"),
        invalidatesTags: ["accountsAutomationLegacyUpgradesLocationIdV1"],
      }),
    }),
  });

export const { useGetAccountsAutomationLegacyUpgradesLocationIdV1Query, usePatchAccountsAutomationLegacyUpgradesLocationIdV1Mutation } =
  accountsAutomationLegacyUpgradesLocationIdV1Api;
