/*
 * Adds the query of the customer counts to the shared API; the answer carries the `customersV2`
 * tag, so a mutation that invalidates this tag makes the counts in use be read again.
 */
import { api } from "~/services/api";
import { get } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

/** The service may leave out a 0. */
export type CustomerCounts = Partial<
  Record<"customerCount" | "sharedInCount" | "sharedOutCount" | "firmwareUpdateCount" | "needsAttentionCount" | "proLocationsCount", number>
>;

export const customerCountsApi = api.enhanceEndpoints({ addTagTypes: ["customersV2"] }).injectEndpoints({
  endpoints: (build) => ({
    getCustomersCountsV1: build.query<CustomerCounts, void>({
      query: get("v1/customers/counts"),
      // Takes `message` off, so that only the counts are cached.
      transformResponse: ({ message, ...counts }: ServiceAnswer & CustomerCounts) => counts,
      providesTags: ["customersV2"],
    }),
  }),
});

export const { useGetCustomersCountsV1Query } = customerCountsApi;
