/*
 * Reads the state of a location's account mapping, with an account name that may be absent.
 * Posting a mapping invalidates this tag, so a component that shows the state gets the new one
 * without asking.
 */
import { api } from "../api";
import { get } from "../requests";

export const locationsLocationIdAccountMappingsStateV1Api = api
  .enhanceEndpoints({ addTagTypes: ["locationsLocationIdAccountMappingsStateV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getLocationsLocationIdAccountMappingsStateV1: build.query<{ state: string; keysteadAccountName?: string }, { locationId: string }>({
        query: get("v1/locations/{locationId}/account-mappings/state"),
        providesTags: ["locationsLocationIdAccountMappingsStateV1"],
      }),
    }),
  });

export const { useGetLocationsLocationIdAccountMappingsStateV1Query } = locationsLocationIdAccountMappingsStateV1Api;
