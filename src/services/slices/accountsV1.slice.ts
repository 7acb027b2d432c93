import { api } from "../api";
import { get } from "../requests";

/** `commonName` is empty until the account is bound to a controller. */
export type PartnerAccount = { csAccountId: number; csAccountName: string; commonName: string };

export const accountsV1Api = api.enhanceEndpoints({ addTagTypes: ["accountsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getAccountsV1: build.query<{ data: PartnerAccount[] }, { dCode: string }>({ query: get("v1/accounts"), providesTags: ["accountsV1"] }),
  }),
});

export const { useGetAccountsV1Query } = accountsV1Api;
