/*
 * Reads, changes and deletes locations through v2. The writes do not patch the cache; they
 * invalidate tags, and the queries in use are read again. There are two deletions, and the caller
 * picks one by whether an automation controller is still registered.
 */
import { api } from "../api";
import { delByQuery, getList, post, put } from "../requests";
import type { PagedResult, ServiceAnswer } from "../serviceAnswer";
import type { Location, LocationFields, LocationQuery, NewLocation } from "./Location";

/**
 * Only `locationId` is required, so a caller can send just the fields that change.
 */
export type LocationUpdate = Partial<LocationFields> & { locationId: string; timeZoneId?: string };

/** `unclaimDevices`: true deletes the devices, false moves them to the inventory. */
export type LocationDeletion = { locationId: string; confirmDelete: string; unclaimDevices?: boolean };

/**
 * Shared by both deletions, so they refresh the same data. Devices belong here because a deletion
 * removes them or moves them to the inventory, and customers because a customer can go together
 * with a location. `as const` keeps the names as literal types, which the tag check of
 * `invalidatesTags` needs.
 */
const changedByDeletion = ["locationsV2", "locationsMorelocationsV1", "customersV2", "devicesV1"] as const;

export const locationsV2Api = api
  .enhanceEndpoints({ addTagTypes: ["locationsV2", "locationsV3", "locationsMorelocationsV1", "customersV2", "devicesV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getLocationsV2: build.query<PagedResult<Location>, LocationQuery>({ query: getList("v2/locations"), providesTags: ["locationsV2"] }),
      /** @unlinked Locations are created through v3. */
      postLocationsV2: build.mutation<ServiceAnswer & Location, NewLocation>({
        query: post("v2/locations"),
        invalidatesTags: ["locationsV2"],
      }),
      putLocationsV2: build.mutation<ServiceAnswer, LocationUpdate>({
        query: put("v2/locations"),
        invalidatesTags: ["locationsV2", "locationsV3", "locationsMorelocationsV1", "customersV2"],
      }),
      /** For a location whose automation controller is still registered: the registration goes with it. */
      deleteLocationsAutomationV2: build.mutation<ServiceAnswer, { locationId: string }>({
        query: delByQuery("v2/locations/automation"),
        invalidatesTags: changedByDeletion,
      }),
      deleteLocationsV2: build.mutation<ServiceAnswer, LocationDeletion>({
        query: delByQuery("v2/locations"),
        invalidatesTags: changedByDeletion,
      }),
    }),
  });

export const { useGetLocationsV2Query, usePutLocationsV2Mutation, useDeleteLocationsV2Mutation, useDeleteLocationsAutomationV2Mutation } =
  locationsV2Api;
