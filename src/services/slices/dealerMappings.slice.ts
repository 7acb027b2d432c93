/*
 * Reads the dealer mappings, in general or for one location, and adds or removes one. Both
 * mutations invalidate the same six tags, among them those of the two queries, so the lists in use
 * are read again after a change.
 */
import { api } from "../api";
import { del, getList, post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export type DealerMapping = { username: string; ktCertified: boolean };

/**
 * A mapping bears on more than the mapping lists: accounts, controllers and device details become
 * stale as well.
 */
const changedByMapping = [
  "accountsAutomationV2",
  "automationControllersV1",
  "accountsDealermappingsV1",
  "accountsDealermappingsforlocationV1",
  "devicesDetailsV1",
  // They say whether the company is linked.
  "usersMydetailsV1",
] as const;

/**
 * changedByMapping also declares the tags that the two queries provide; taking either out of it
 * would leave that query with an undeclared tag.
 */
const dealerMappingsApi = api.enhanceEndpoints({ addTagTypes: changedByMapping }).injectEndpoints({
  endpoints: (build) => ({
    getAccountsDealermappingsV1: build.query<{ items: DealerMapping[] }, void>({
      query: getList("v1/accounts/dealermappings"),
      providesTags: ["accountsDealermappingsV1"],
    }),
    /** The mappings of the company that owns the location. */
    getAccountsDealermappingsforlocationV1: build.query<{ items: DealerMapping[] }, { locationId: string }>({
      query: getList("v1/accounts/dealermappingsforlocation"),
      providesTags: ["accountsDealermappingsforlocationV1"],
    }),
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

export const {
  useGetAccountsDealermappingsV1Query: useDealerMappings,
  useGetAccountsDealermappingsforlocationV1Query: useLocationDealerMappings,
  usePostAccountsDealermappingV1Mutation,
  useDeleteAccountsDealermappingV1Mutation,
} = dealerMappingsApi;
