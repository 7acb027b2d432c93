/*
 * Reads the dealer mappings for a given location. Each locationId has its own cache entry, but the
 * entries share one tag without an id, so invalidating it makes the lists of all locations stale.
 */
import { api } from "../api";
import { getList } from "../requests";
import type { DealerMapping } from "./accountsDealermappingsV1.slice";

export const accountsDealermappingsforlocationV1Api = api
  .enhanceEndpoints({ addTagTypes: ["accountsDealermappingsforlocationV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getAccountsDealermappingsforlocationV1: build.query<{ items: DealerMapping[] }, { locationId: string }>({
        query: getList("v1/accounts/dealermappingsforlocation"),
        providesTags: ["accountsDealermappingsforlocationV1"],
      }),
    }),
  });

/** The mappings of the company that owns the location. */
export const { useGetAccountsDealermappingsforlocationV1Query: useLocationDealerMappings } = accountsDealermappingsforlocationV1Api;
