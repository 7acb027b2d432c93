/*
 * Adds the read of a location's account mapping state and the request that links the account to
 * the shared API. Linking invalidates the state's tag, so a mounted reader fetches the state again
 * without being told.
 */
import { api } from "~/services/api";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

const accountMappingApi = api
  .enhanceEndpoints({ addTagTypes: ["locationsLocationIdAccountMappingsStateV1", "locationsVelmoraLocationIdAccountMappingsV1"] })
  .injectEndpoints({
    // The mutation takes the location twice: `velmoraLocationId` fills the path, and `locationId`
    // is what goes into the body.
    endpoints: (build) => ({
      getLocationsLocationIdAccountMappingsStateV1: build.query<{ state: string; keysteadAccountName?: string }, { locationId: string }>({
        query: get("v1/locations/{locationId}/account-mappings/state"),
        providesTags: ["locationsLocationIdAccountMappingsStateV1"],
      }),
      postLocationsVelmoraLocationIdAccountMappingsV1: build.mutation<ServiceAnswer, { velmoraLocationId: string; locationId: string }>({
        query: post("v1/locations/{velmoraLocationId}/account-mappings"),
        invalidatesTags: ["locationsVelmoraLocationIdAccountMappingsV1", "locationsLocationIdAccountMappingsStateV1"],
      }),
    }),
  });

export const { useGetLocationsLocationIdAccountMappingsStateV1Query, usePostLocationsVelmoraLocationIdAccountMappingsV1Mutation } =
  accountMappingApi;
