/*
 * Reads and writes a device's login through two endpoints injected into the shared api. A write
 * merges its values into the cached answer and invalidates the tag, so a query in use is read
 * again.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { OfDevice } from "../aurixRequests";

/** The login of the device's own user interface and of its integrations. */
export type AurixCredentials = { username: string; password: string };

const credentialsApi = api.enhanceEndpoints({ addTagTypes: ["aurixCredentialsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getAurixCredentialsV1: build.query<AurixCredentials, OfDevice>({
      query: get("v1/aurix/credentials"),
      providesTags: ["aurixCredentialsV1"],
    }),
    postAurixCredentialsV1: build.mutation<ServiceAnswer, OfDevice & AurixCredentials>({
      query: post("v1/aurix/credentials"),
      // The `void` is declared because `credentialsApi` is used inside its own initializer, where
      // an inferred type would be circular.
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, credentialsApi.endpoints.getAurixCredentialsV1, write),
      invalidatesTags: ["aurixCredentialsV1"],
    }),
  }),
});

export const { useGetAurixCredentialsV1Query, usePostAurixCredentialsV1Mutation } = credentialsApi;

/**
 * Addresses the cache entry by the same argument as the query, so both mean the same record.
 */
export const storedCredentials = (deviceId: string) => storedRecord(credentialsApi.endpoints.getAurixCredentialsV1, { deviceId });
