/*
 * Adds a query without arguments to the shared API that joins the pages of customers into one
 * cached answer.
 */
import { readAllPages } from "~/services/allPages";
import { api } from "~/services/api";
import { get } from "~/services/requests";
import type { PagedResult } from "~/services/serviceAnswer";
import type { Customer } from "~/services/slices/Customer";

const readCustomers = get("v2/customers");

const allCustomersV2Api = api.enhanceEndpoints({ addTagTypes: ["customersV2"] }).injectEndpoints({
  endpoints: (build) => ({
    /** Every customer of the company, by name, however many pages that takes. */
    getAllCustomersV2: build.query<PagedResult<Customer>, void>({
      // The result is returned unchanged, because `queryFn` may answer with either data or an
      // error. The paging fields are spread last, so they win over the fixed ones.
      queryFn: (_query, _api, _options, send) => readAllPages<Customer>((page) => send(readCustomers({ sort: "name:asc", ...page }))),
      providesTags: ["customersV2"],
    }),
  }),
});

export const { useGetAllCustomersV2Query } = allCustomersV2Api;
