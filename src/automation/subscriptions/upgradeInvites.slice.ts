/*
 * Adds the endpoints for upgrading a location: the connect status of a controller, and the
 * sending, reading and changing of a plan invitation. The two reads are separate facts, and
 * `planOffer` weighs them together. A change refreshes the cached invite status by itself, but a
 * first sending does not, so its caller has to read the status again.
 */
import { api } from "~/services/api";
import { get, patch, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

/** The first three all mean "unset". */
export type ConnectTierState = "UNSET" | "NULL" | "" | "UPGRADABLE" | "UPGRADE_DECLINED" | "UPGRADING";

export type ConnectStatus = { connectTierState: ConnectTierState; zephraEligible?: boolean };

/**
 * Body of the POST. In the PATCH `locationId` fills the path instead, and the other fields can be
 * left out, as when an invitation is just sent again.
 */
export type UpgradeInvite = { locationId: string; excludeAssist?: boolean; preselectedSubscription?: string };

export type UpgradeInviteStatus = "PENDING" | "ELIGIBLE" | "DECLINED" | "ACCEPTED" | "INELIGIBLE";

const upgradeInvitesApi = api
  .enhanceEndpoints({
    addTagTypes: [
      "accountsCertificatesCommonNameConnectStatusV1",
      "accountsAutomationLegacyUpgradesV1",
      "accountsAutomationLegacyUpgradesLocationIdV1",
    ],
  })
  .injectEndpoints({
    // The POST invalidates a tag that no query here provides, while the PATCH invalidates the tag
    // of the status query. Giving the POST that tag would add a status request after every
    // sending, and a test counts those.
    endpoints: (build) => ({
      getAccountsCertificatesCommonNameConnectStatusV1: build.query<ConnectStatus, { commonName: string }>({
        query: get("v1/accounts/certificates/{commonName}/connect-status"),
        providesTags: ["accountsCertificatesCommonNameConnectStatusV1"],
      }),
      postAccountsAutomationLegacyUpgradesV1: build.mutation<ServiceAnswer, UpgradeInvite>({
        query: post("v1/accounts/automation/legacy-upgrades"),
        invalidatesTags: ["accountsAutomationLegacyUpgradesV1"],
      }),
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

export const {
  useGetAccountsCertificatesCommonNameConnectStatusV1Query,
  usePostAccountsAutomationLegacyUpgradesV1Mutation,
  useGetAccountsAutomationLegacyUpgradesLocationIdV1Query,
  usePatchAccountsAutomationLegacyUpgradesLocationIdV1Mutation,
} = upgradeInvitesApi;
