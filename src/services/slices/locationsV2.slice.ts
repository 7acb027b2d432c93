import { api } from "../api";
import { delByQuery, get, post, put } from "../requests";
import type { PagedResult, ServiceAnswer } from "../serviceAnswer";
import type { Location, LocationFields, LocationQuery, NewLocation } from "./Location";

export type LocationUpdate = Partial<LocationFields> & { locationId: string; timeZoneId?: string };

/** `unclaimDevices`: true deletes the devices, false moves them to the inventory. */
export type LocationDeletion = { locationId: string; confirmDelete: string; unclaimDevices?: boolean };

export const locationsV2Api = api
  .enhanceEndpoints({ addTagTypes: ["locationsV2", "locationsV3", "locationsMorelocationsV1", "customersV2", "devicesV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getLocationsV2: build.query<PagedResult<Location>, LocationQuery>({ query: get("v2/locations"), providesTags: ["locationsV2"] }),
      postLocationsV2: build.mutation<ServiceAnswer & Location, NewLocation>({
        query: post("v2/locations"),
        invalidatesTags: ["locationsV2"],
      }),
      putLocationsV2: build.mutation<ServiceAnswer, LocationUpdate>({
        query: put("v2/locations"),
        invalidatesTags: ["locationsV2", "locationsV3", "locationsMorelocationsV1", "customersV2"],
      }),
      deleteLocationsV2: build.mutation<ServiceAnswer, LocationDeletion>({
        query: delByQuery("v2/locations"),
        invalidatesTags: ["locationsV2", "locationsMorelocationsV1", "customersV2", "devicesV1"],
      }),
    }),
  });

export const { useGetLocationsV2Query, usePostLocationsV2Mutation, usePutLocationsV2Mutation, useDeleteLocationsV2Mutation } =
  locationsV2Api;
