/*
 * Reads the action that a location's account requires, if there is one, and posts its resolution
 * by type. Both endpoints depend on `changedByResolution`: it registers the tag types, so it has
 * to contain the query's own tag, and it names what a resolution makes stale. As a fixed list it
 * also applies after an error answer.
 */
import { api } from "../api";
import { get, post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import { changedByResolution, type RequiredAction } from "./RequiredAction";

export const locationsLocationIdAccountRequiredActionV1Api = api.enhanceEndpoints({ addTagTypes: changedByResolution }).injectEndpoints({
  endpoints: (build) => ({
    getLocationsLocationIdAccountRequiredActionV1: build.query<{ requiredAction?: RequiredAction }, { locationId: string }>({
      query: get("v1/locations/{locationId}/account/required-action"),
      providesTags: ["locationsLocationIdAccountRequiredActionV1"],
    }),
    postLocationsLocationIdAccountRequiredActionV1: build.mutation<ServiceAnswer, { locationId: string; requiredActionType: string }>({
      query: post("v1/locations/{locationId}/account/required-action"),
      invalidatesTags: changedByResolution,
    }),
  }),
});

export const { useGetLocationsLocationIdAccountRequiredActionV1Query, usePostLocationsLocationIdAccountRequiredActionV1Mutation } =
  locationsLocationIdAccountRequiredActionV1Api;
