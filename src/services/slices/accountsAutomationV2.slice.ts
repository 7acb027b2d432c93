import { api } from "../api";
import { get } from "../requests";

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

export const accountsAutomationV2Api = api.enhanceEndpoints({ addTagTypes: ["accountsAutomationV2"] }).injectEndpoints({
  endpoints: (build) => ({
    getAccountsAutomationV2: build.query<AutomationAccount, { locationId: string }>({
      query: get("v2/accounts/automation"),
      providesTags: ["accountsAutomationV2"],
    }),
  }),
});

export const { useGetAccountsAutomationV2Query } = accountsAutomationV2Api;
