/*
 * Adds the dealer requests to the shared `api`: search, deletion, lookup by code and transfer of a
 * location. Each endpoint pairs a path with a request helper, and the hooks for components are
 * taken from the extended API at the end. A transfer marks "locationsV2" as stale, so mounted
 * queries that provide this tag are read again.
 */
import { api } from "~/services/api";
import { del, get, getList, post } from "~/services/requests";
import type { PagedResult, ServiceAnswer } from "~/services/serviceAnswer";

export type DealerRecord = {
  companyId: string;
  companyName: string;
  contactName?: string;
  /** The D-Code. */
  accountNum: string;
  /** The S-Code. */
  erpCode?: string;
  deleted: boolean;
};

/**
 * The counts are optional, so a reader has to tell a missing count from zero.
 */
export type DealerSummary = { companyName: string; customersCount?: number; devicesCount?: number; locationsCount?: number };

export const dealersApi = api.enhanceEndpoints({ addTagTypes: ["locationsV2"] }).injectEndpoints({
  endpoints: (build) => ({
    searchCompanies: build.query<PagedResult<DealerRecord>, { filter: string; limit: number }>({ query: getList("v1/companies/search") }),
    deleteCompany: build.mutation<ServiceAnswer, { accountNumber: string }>({ query: del("v1/ops/companies") }),
    /** Never kept: a merge is decided on these counts, and changes them. */
    lookupDealerByDCode: build.query<DealerSummary, { dCode: string }>({ query: get("v1/ops/dealer"), keepUnusedDataFor: 0 }),
    /** Answers the location's customer at its new dealer. */
    transferLocation: build.mutation<{ customerId: string }, { locationId: string; dealerId: string }>({
      query: post("v1/ops/transferlocation"),
      invalidatesTags: ["locationsV2"],
    }),
  }),
});

/**
 * `searchCompanies` gets no hook here; it is reached through `dealersApi` itself.
 */
export const { useDeleteCompanyMutation, useLookupDealerByDCodeQuery, useTransferLocationMutation } = dealersApi;
