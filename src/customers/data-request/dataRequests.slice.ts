/*
 * Adds to the shared api the mutation that files a data request for one customer, and invalidates
 * the requests' tag so that reads providing it are fetched again.
 */
import { api } from "~/services/api";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

const dataRequestsApi = api.enhanceEndpoints({ addTagTypes: ["customersDataRequestsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postCustomersDataRequestsV1: build.mutation<ServiceAnswer, { customerId: string }>({
      query: post("v1/customers/data-requests"),
      invalidatesTags: ["customersDataRequestsV1"],
    }),
  }),
});

export const { usePostCustomersDataRequestsV1Mutation } = dataRequestsApi;
