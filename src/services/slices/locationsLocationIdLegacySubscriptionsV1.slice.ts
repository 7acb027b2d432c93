/*
 * Reads the legacy licenses of one location. The endpoint only reads and has a tag of its own.
 */
import { api } from "../api";
import { get } from "../requests";

/**
 * `expiresDate` stays the string that was received; this endpoint does not parse it, so a caller
 * has to do so before comparing dates.
 */
export type LegacyLicense = { name: string; expiresDate: string };

export const locationsLocationIdLegacySubscriptionsV1Api = api
  .enhanceEndpoints({ addTagTypes: ["locationsLocationIdLegacySubscriptionsV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getLocationsLocationIdLegacySubscriptionsV1: build.query<{ licenses: LegacyLicense[] }, { locationId: string }>({
        query: get("v1/locations/{locationId}/legacy-subscriptions"),
        providesTags: ["locationsLocationIdLegacySubscriptionsV1"],
      }),
    }),
  });

export const { useGetLocationsLocationIdLegacySubscriptionsV1Query } = locationsLocationIdLegacySubscriptionsV1Api;
