/*
 * Adds the reading of a customer's automation accounts, and the sending and cancelling of handoff
 * invitations, to the existing automation accounts API. The endpoints are injected into that same
 * API, so they share its cache, and both mutations invalidate the tags of the data that an
 * invitation changes.
 */
import { del, get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { type AutomationAccountRecord, automationAccountsApi } from "~/services/slices/automationAccounts.slice";

type HandoffInvite = { locationId: string; email: string; excludeAssist: boolean; preselectedSubscription?: string };

/**
 * The accounts query provides the first tag, so a mounted list is read again after an invitation
 * is sent or cancelled. `as const` keeps the literal names, which the tag types require.
 */
const changedByInvitation = ["accountsAutomationV2", "locationsMorelocationsV1"] as const;

const automationHandoffApi = automationAccountsApi.enhanceEndpoints({ addTagTypes: ["locationsMorelocationsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getCustomerAutomationAccounts: build.query<{ accounts?: AutomationAccountRecord[] }, { customerId: string }>({
      query: get("v2/accounts/automation"),
      providesTags: ["accountsAutomationV2"],
    }),
    sendAutomationHandoffInvite: build.mutation<ServiceAnswer, HandoffInvite>({
      query: post("v1/accounts/automation/invitations"),
      invalidatesTags: changedByInvitation,
    }),
    cancelAutomationHandoffInvite: build.mutation<ServiceAnswer, { locationId: string }>({
      query: del("v1/accounts/automation/invitations"),
      invalidatesTags: changedByInvitation,
    }),
  }),
});

export const { useGetCustomerAutomationAccountsQuery, useSendAutomationHandoffInviteMutation, useCancelAutomationHandoffInviteMutation } =
  automationHandoffApi;
