/*
 * Adds a query to the shared API that gathers the pages of customers into one cached answer, and
 * lets the caller add query fields.
 */
import { readAllPages } from "~/services/allPages";
import { api } from "~/services/api";
import { getList } from "~/services/requests";
import type { PagedResult } from "~/services/serviceAnswer";
import { type Customer, withLocationLists } from "~/services/slices/Customer";
import type { CustomerQuery } from "~/services/slices/customers.slice";

const readCustomers = getList("v2/customers");

const allCustomersApi = api.enhanceEndpoints({ addTagTypes: ["customersV2"] }).injectEndpoints({
  endpoints: (build) => ({
    /** Every customer of the company, by name, however many pages that takes. */
    getAllCustomersV2: build.query<PagedResult<Customer>, CustomerQuery | undefined>({
      async queryFn(query, _api, _options, send) {
        // The spread order matters: a caller's `sort` replaces the default, while the paging
        // fields come last so that no query field can override them.
        const answer = await readAllPages<Customer>((page) => send(readCustomers({ sort: "name:asc", ...query, ...page })));
        // An error is handed on as it is, since only a success has data to convert.
        return "error" in answer ? answer : { data: withLocationLists(answer.data) };
      },
      providesTags: ["customersV2"],
    }),
  }),
});

export const { useGetAllCustomersV2Query } = allCustomersApi;
