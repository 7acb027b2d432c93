/*
 * Switches a location's notifications and shows the change in the cached lists of locations before
 * the answer arrives. The tag of those lists is not invalidated, so the patch is what brings them
 * up to date here.
 */
import { api } from "../api";
import { optimistically, patchAll } from "../cachePatches";
import { put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import { locationsMorelocationsV1Api } from "./locationsMorelocationsV1.slice";

export const locationsNotificationsV1Api = api
  .enhanceEndpoints({ addTagTypes: ["locationsNotificationsV1", "customersV2", "locationsV3"] })
  .injectEndpoints({
    endpoints: (build) => ({
      putLocationsNotificationsV1: build.mutation<ServiceAnswer, { locationId: string; enable: boolean }>({
        query: put("v1/locations/notifications"),
        // The service derives a customer's switch from those of its locations.
        invalidatesTags: (_answer, failure) =>
          failure ? ["locationsNotificationsV1"] : ["locationsNotificationsV1", "customersV2", "locationsV3"],
        // Each set of query arguments has its own cache entry, so the patch goes to all entries of
        // the endpoint and not to a single one.
        onQueryStarted: ({ locationId, enable }, mutation) =>
          optimistically(
            mutation,
            patchAll(locationsMorelocationsV1Api.endpoints.getLocationsMorelocationsV1, ({ items }) => {
              const location = items.find((item) => item.locationId === locationId);
              // `items` is a draft, so assigning the field is enough. A list without this location
              // stays as it is.
              if (location) location.hasNotificationsEnabled = enable;
            }),
          ),
      }),
    }),
  });

export const { usePutLocationsNotificationsV1Mutation } = locationsNotificationsV1Api;
