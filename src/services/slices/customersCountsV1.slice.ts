/*
 * Reads six customer counts with one request. The query provides no tag, so no mutation's
 * invalidation has it read again.
 */
import { api } from "../api";
import { get } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export type CustomerCounts = Record<
  "customerCount" | "sharedInCount" | "sharedOutCount" | "firmwareUpdateCount" | "needsAttentionCount" | "proLocationsCount",
  number
>;

export const customersCountsV1Api = api.injectEndpoints({
  endpoints: (build) => ({
    getCustomersCountsV1: build.query<CustomerCounts, void>({
      query: get("v1/customers/counts"),
      // Takes `message` off, so that it is not cached among the counts.
      transformResponse: ({ message, ...counts }: ServiceAnswer & CustomerCounts) => counts,
    }),
  }),
});

export const { useGetCustomersCountsV1Query } = customersCountsV1Api;
