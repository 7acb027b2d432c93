import { api } from "../api";
import { get } from "../requests";

/** `account` is absent where the location has none at the automation brand. */
export type AutomationAccount = {
  account?: {
    locationId: string;
    controllerId?: string;
    hasRegisteredController: boolean;
    projectType?: string;
    accountName?: string;
    commonName?: string;
    /** The customer is not offered the Assist support plans. */
    excludeAssist?: boolean;
  };
};

export const accountsAutomationV2Api = api.enhanceEndpoints({ addTagTypes: ["accountsAutomationV2"] }).injectEndpoints({
  endpoints: (build) => ({
    getAccountsAutomationV2: build.query<AutomationAccount, { locationId: string }>({
      query: get("v2/accounts/automation"),
      providesTags: ["accountsAutomationV2"],
    }),
  }),
});

export const { useGetAccountsAutomationV2Query } = accountsAutomationV2Api;
