/*
 * Adds the v1 customer requests to the common API: one filtered read and three writes that make it
 * stale.
 */
import { api } from "~/services/api";
import { del, getList, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import type { Customer } from "~/services/slices/Customer";

/**
 * One tag without IDs covers all customers, so a write to a single customer has every list in use
 * read again, whatever its filter.
 */
const tags = ["customersV1"] as const;

export const customerNamesApi = api.enhanceEndpoints({ addTagTypes: tags }).injectEndpoints({
  endpoints: (build) => ({
    getCustomersV1: build.query<{ items: Pick<Customer, "name">[] }, { customerId: string; filter: string }>({
      query: getList("v1/customers"),
      providesTags: tags,
    }),
    /** @unlinked Like the two below: customers are changed through v2. */
    postCustomersV1: build.mutation<ServiceAnswer, Partial<Customer>>({ query: post("v1/customers"), invalidatesTags: tags }),
    putCustomersV1: build.mutation<ServiceAnswer, Partial<Customer>>({ query: put("v1/customers"), invalidatesTags: tags }),
    deleteCustomersV1: build.mutation<ServiceAnswer, Partial<Customer>>({ query: del("v1/customers"), invalidatesTags: tags }),
  }),
});
