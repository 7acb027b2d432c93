import { api } from "~/services/api";
import { refreshLater } from "~/services/cachePatches";
import { del, getList, post } from "~/services/requests";
import type { ListQuery, PagedResult, ServiceAnswer } from "~/services/serviceAnswer";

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

const staleAfterDenial = ["pendingCustomersExternalIdV1", "pendingCustomersV1"] as const;

export const pendingCustomersApi = api
  .enhanceEndpoints({ addTagTypes: [...staleAfterDenial, "customersV2", "locationsMorelocationsV1"] })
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
      deletePendingCustomersExternalIdV1: build.mutation<ServiceAnswer, { externalId: string }>({
        query: del("v1/pending-customers/{externalId}"),
        invalidatesTags: staleAfterDenial,
        // The list can still hold the request for a moment after the answer.
        onQueryStarted: (_request, mutation) => refreshLater(mutation, [...staleAfterDenial], 1000),
      }),
    }),
  });

export const { useGetPendingCustomersV1Query, usePostPendingCustomersV1Mutation, useDeletePendingCustomersExternalIdV1Mutation } =
  pendingCustomersApi;
