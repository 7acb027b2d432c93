/*
 * Reads the dealer mappings, without a parameter, and caches them under one tag, so a mutation
 * that invalidates this tag has the list read again wherever it is in use.
 */
import { api } from "../api";
import { getList } from "../requests";

export type DealerMapping = { username: string; ktCertified: boolean };

export const accountsDealermappingsV1Api = api.enhanceEndpoints({ addTagTypes: ["accountsDealermappingsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getAccountsDealermappingsV1: build.query<{ items: DealerMapping[] }, void>({
      query: getList("v1/accounts/dealermappings"),
      providesTags: ["accountsDealermappingsV1"],
    }),
  }),
});

export const { useGetAccountsDealermappingsV1Query: useDealerMappings } = accountsDealermappingsV1Api;
