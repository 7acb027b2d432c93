/*
 * Maps an account to a location and then has the mapping state read again. The request takes two
 * location ids, and `velmoraLocationId` is the one in the path. Both are strings, so the compiler
 * does not notice if they are swapped.
 */
import { api } from "../api";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export const locationsVelmoraLocationIdAccountMappingsV1Api = api
  .enhanceEndpoints({ addTagTypes: ["locationsVelmoraLocationIdAccountMappingsV1", "locationsLocationIdAccountMappingsStateV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      postLocationsVelmoraLocationIdAccountMappingsV1: build.mutation<ServiceAnswer, { velmoraLocationId: string; locationId: string }>({
        query: post("v1/locations/{velmoraLocationId}/account-mappings"),
        invalidatesTags: ["locationsVelmoraLocationIdAccountMappingsV1", "locationsLocationIdAccountMappingsStateV1"],
      }),
    }),
  });

export const { usePostLocationsVelmoraLocationIdAccountMappingsV1Mutation } = locationsVelmoraLocationIdAccountMappingsV1Api;
