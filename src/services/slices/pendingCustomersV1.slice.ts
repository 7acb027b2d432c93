import { api } from "../api";
import { getList, post } from "../requests";
import type { ListQuery, PagedResult, ServiceAnswer } from "../serviceAnswer";

/** Someone who asks the dealer to take them on as a customer. */
export type PendingCustomer = {
  externalId: string;
  firstName?: string;
  lastName?: string;
  locationName: string;
  phone?: string;
  email?: string;
};

/** An empty `id` makes a new customer of the names; only then is `notifyMe` sent. */
export type Acceptance = {
  externalId: string;
  customer: { id: string; firstName: string; lastName: string; displayAs: string };
  notifyMe?: boolean;
};

export const pendingCustomersV1Api = api
  .enhanceEndpoints({ addTagTypes: ["pendingCustomersV1", "customersV2", "locationsMorelocationsV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getPendingCustomersV1: build.query<PagedResult<PendingCustomer>, ListQuery>({
        query: getList("v1/pending-customers"),
        providesTags: ["pendingCustomersV1"],
      }),
      postPendingCustomersV1: build.mutation<ServiceAnswer, Acceptance>({
        query: post("v1/pending-customers"),
        // An existing customer gains the request's location.
        invalidatesTags: ["pendingCustomersV1", "customersV2", "locationsMorelocationsV1"],
      }),
    }),
  });

export const { useGetPendingCustomersV1Query, usePostPendingCustomersV1Mutation } = pendingCustomersV1Api;
