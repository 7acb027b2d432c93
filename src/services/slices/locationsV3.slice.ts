/*
 * Reads locations through v3 and creates new ones. The answer to a creation carries the new
 * location, so a caller can go on with its id at once, while the lists of both versions and the
 * customers are read again in the background.
 */
import { api } from "../api";
import { getList, post } from "../requests";
import type { PagedResult, ServiceAnswer } from "../serviceAnswer";
import type { Location, LocationQuery, NewLocation } from "./Location";

export const locationsV3Api = api
  .enhanceEndpoints({ addTagTypes: ["locationsV3", "locationsV2", "locationsMorelocationsV1", "customersV2"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getLocationsV3: build.query<PagedResult<Location>, LocationQuery>({ query: getList("v3/locations"), providesTags: ["locationsV3"] }),
      postLocationsV3: build.mutation<ServiceAnswer & Location, NewLocation>({
        query: post("v3/locations"),
        // The customer's count of locations decides whether a deletion takes the customer too.
        invalidatesTags: ["locationsV3", "locationsV2", "locationsMorelocationsV1", "customersV2"],
      }),
    }),
  });

export const { useGetLocationsV3Query, usePostLocationsV3Mutation } = locationsV3Api;
