import { api } from "../api";
import { get } from "../requests";
import type { RequiredAction } from "./RequiredAction";

export type KeysteadCustomerAccount = {
  externalAccountId: string;
  projectType: string;
  accountName?: string;
  firstName?: string;
  lastName?: string;
  phone?: string;
  email?: string;
  registeredController?: { osVersion: string; model: string; lastCheckin: string; commonName: string };
  subscriptions?: { name: string; activationDate: string; expirationDate?: string }[];
  connectRequired: boolean;
  /** Absent while the account is mapped to no location. */
  locationId?: string;
  customerId?: string;
  requiredAction?: RequiredAction;
};

export const keysteadCustomersV1Api = api.enhanceEndpoints({ addTagTypes: ["keysteadCustomersV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getKeysteadCustomersV1: build.query<{ customers: KeysteadCustomerAccount[] }, { includeRequiredAction?: boolean }>({
      query: get("v1/keystead/customers"),
      providesTags: ["keysteadCustomersV1"],
    }),
  }),
});

export const { useGetKeysteadCustomersV1Query } = keysteadCustomersV1Api;
