/*
 * Adds and removes a dealer mapping by POST and DELETE on the same path: adding takes a username
 * and password, removing only the username. Both mutations mark the same five kinds of cached
 * answers as stale.
 */
import { api } from "../api";
import { del, post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

/**
 * `as const` keeps the entries as literal types, which the tag types need.
 */
const changedByMapping = [
  "accountsAutomationV2",
  "automationControllersV1",
  "accountsDealermappingsV1",
  "accountsDealermappingsforlocationV1",
  "devicesDetailsV1",
] as const;

export const accountsDealermappingV1Api = api.enhanceEndpoints({ addTagTypes: changedByMapping }).injectEndpoints({
  endpoints: (build) => ({
    postAccountsDealermappingV1: build.mutation<ServiceAnswer, { username: string; password: string }>({
      query: post("v1/accounts/dealermapping"),
      invalidatesTags: changedByMapping,
    }),
    deleteAccountsDealermappingV1: build.mutation<ServiceAnswer, { username: string }>({
      query: del("v1/accounts/dealermapping"),
      invalidatesTags: changedByMapping,
    }),
  }),
});

export const { usePostAccountsDealermappingV1Mutation, useDeleteAccountsDealermappingV1Mutation } = accountsDealermappingV1Api;
