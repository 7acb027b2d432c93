/*
 * Deletes a pending customer request by its external id. The list is refreshed twice, once through
 * the invalidated tags and once through a refresh delayed by 1000 ms.
 */
import { api } from "../api";
import { refreshLater } from "../cachePatches";
import { del } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

/**
 * `as const` makes this a read-only tuple of literal names; `refreshLater` therefore gets a copy.
 */
const tags = ["pendingCustomersExternalIdV1", "pendingCustomersV1"] as const;

export const pendingCustomersExternalIdV1Api = api.enhanceEndpoints({ addTagTypes: tags }).injectEndpoints({
  endpoints: (build) => ({
    deletePendingCustomersExternalIdV1: build.mutation<ServiceAnswer, { externalId: string }>({
      query: del("v1/pending-customers/{externalId}"),
      invalidatesTags: tags,
      // The list can still hold the request for a moment after the answer.
      onQueryStarted: (_request, mutation) => refreshLater(mutation, [...tags], 1000),
    }),
  }),
});

export const { useDeletePendingCustomersExternalIdV1Mutation } = pendingCustomersExternalIdV1Api;
