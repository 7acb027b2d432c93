/*
 * Adds the dealer search to the shared `api` and offers it as a lazy hook, so a request goes out
 * when a caller triggers it and not on mount.
 */
import { api } from "~/services/api";
import { get } from "~/services/requests";
import type { PagedResult } from "~/services/serviceAnswer";

export type DealerRecord = {
  companyId: string;
  companyName: string;
  contactName?: string;
  accountNum: string;
  erpCode?: string;
  deleted: boolean;
};

const companiesSearchV1Api = api.injectEndpoints({
  endpoints: (build) => ({
    searchCompanies: build.query<PagedResult<DealerRecord>, { filter: string; limit: number }>({ query: get("v1/companies/search") }),
  }),
});

export const { useLazySearchCompaniesQuery } = companiesSearchV1Api;
