/*
 * Declares the account data as the service returns it and adds the query that reads it to the
 * shared api. Formatters and status rules take their input types from here.
 */
import { api } from "~/services/api";
import { get } from "~/services/requests";
import type { RequiredAction } from "../required-actions/requiredActions.slice";

export type KeysteadCustomerAccount = {
  externalAccountId: string;
  projectType: string;
  accountName?: string;
  firstName?: string;
  lastName?: string;
  phone?: string;
  email?: string;
  /**
   * Absent for an account without a controller; the formatters then use their placeholder.
   */
  registeredController?: { osVersion: string; model: string; lastCheckin: string; commonName: string };
  /**
   * A missing, empty or year-1 expiration date is treated as never expiring.
   */
  subscriptions?: { name: string; activationDate: string; expirationDate?: string }[];
  /**
   * Decides which plan the status rules require.
   */
  connectRequired: boolean;
  /** Absent while the account is mapped to no location. */
  locationId?: string;
  customerId?: string;
  requiredAction?: RequiredAction;
};

/**
 * The tag type has to be added before an endpoint can provide it.
 */
const keysteadAccountsApi = api.enhanceEndpoints({ addTagTypes: ["keysteadCustomersV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getKeysteadCustomersV1: build.query<{ customers: KeysteadCustomerAccount[] }, { includeRequiredAction?: boolean }>({
      query: get("v1/keystead/customers"),
      providesTags: ["keysteadCustomersV1"],
    }),
  }),
});

export const { useGetKeysteadCustomersV1Query } = keysteadAccountsApi;
