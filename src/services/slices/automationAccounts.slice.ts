import { api } from "../api";
import { patchOne, patchOnSuccess } from "../cachePatches";
import { get, patch } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

/** How far the handoff of the project to the customer has come. */
export type InviteStatus = "NOT_SENT" | "PENDING" | "COMPLETE" | "EXPIRED";

export type InviteInfo = { approxExpiry: string; invitedEmail?: string; status?: string };

export type AutomationAccountRecord = {
  locationId: string;
  controllerId?: string;
  hasRegisteredController: boolean;
  projectType?: string;
  /** Absent counts as "NOT_SENT". */
  inviteStatus?: InviteStatus;
  inviteInfo?: InviteInfo;
  /** With `password`, the dealer's temporary credentials for the project: never to be written to storage or a log. */
  email?: string;
  password?: string;
  accountName?: string;
  commonName?: string;
  /** The customer is not offered the Assist support plans. */
  excludeAssist?: boolean;
};

/** `account` is absent where the location has none at the automation brand. */
export type AutomationAccount = { account?: AutomationAccountRecord };

export const automationAccountsApi = api
  .enhanceEndpoints({ addTagTypes: ["accountsAutomationV2", "accountsAutomationLocationIdV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getAccountsAutomationV2: build.query<AutomationAccount, { locationId: string }>({
        query: get("v2/accounts/automation"),
        providesTags: ["accountsAutomationV2"],
      }),
      patchAccountsAutomationLocationIdV1: build.mutation<ServiceAnswer, { locationId: string; excludeAssist: boolean }>({
        query: patch("v1/accounts/automation/{locationId}"),
        onQueryStarted: ({ locationId, excludeAssist }, mutation): void =>
          patchOnSuccess(
            mutation,
            patchOne(automationAccountsApi.endpoints.getAccountsAutomationV2, { locationId }, ({ account }) => {
              if (account) account.excludeAssist = excludeAssist;
            }),
          ),
        invalidatesTags: ["accountsAutomationLocationIdV1"],
      }),
    }),
  });

export const { useGetAccountsAutomationV2Query, usePatchAccountsAutomationLocationIdV1Mutation } = automationAccountsApi;
