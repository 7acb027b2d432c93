import { readAllPages } from "../allPages";
import { api } from "../api";
import { optimistically, patchAll } from "../cachePatches";
import { delByQuery, getList, post, put } from "../requests";
import type { ListQuery, PagedResult, ServiceAnswer } from "../serviceAnswer";
import type { Location, LocationFields, LocationQuery, LocationSummary, NewLocation } from "./Location";
import { withNames } from "./withNames";

export type LocationUpdate = Partial<LocationFields> & { locationId: string; timeZoneId?: string };

/** `unclaimDevices`: true deletes the devices, false moves them to the inventory. */
export type LocationDeletion = { locationId: string; confirmDelete: string; unclaimDevices?: boolean };

const changedByDeletion = ["locationsV2", "locationsMorelocationsV1", "customersV2", "devicesV1"] as const;

/** `limit` is the size of a page; the answer always holds every location. */
export type MoreLocationsQuery = ListQuery & { customerId: string };

const readLocations = getList("v1/locations/morelocations");

export type ReleaseTier = { id: string; description: string; enabled: boolean };

/** One tier to a request: `releaseTier` is the automation system's, `firmwareReleaseTier` the devices'. */
export type ReleaseTierChange = { locationId: string; releaseTier?: string; firmwareReleaseTier?: string };

export const locationsApi = api
  .enhanceEndpoints({
    addTagTypes: [
      "locationsV3",
      "locationsV2",
      "locationsMorelocationsV1",
      "customersV2",
      "devicesV1",
      "locationsNotificationsV1",
      "locationsLocationIdDiscoveredDevicesV1",
    ],
  })
  .injectEndpoints({
    endpoints: (build) => ({
      getLocationsV3: build.query<PagedResult<Location>, LocationQuery>({
        query: getList("v3/locations"),
        transformResponse: withNames<PagedResult<Location>>,
        providesTags: ["locationsV3"],
      }),
      postLocationsV3: build.mutation<ServiceAnswer & Location, NewLocation>({
        query: post("v3/locations"),
        // The customer's count of locations decides whether a deletion takes the customer too.
        invalidatesTags: ["locationsV3", "locationsV2", "locationsMorelocationsV1", "customersV2"],
      }),
      getLocationsV2: build.query<PagedResult<Location>, LocationQuery>({
        query: getList("v2/locations"),
        transformResponse: withNames<PagedResult<Location>>,
        providesTags: ["locationsV2"],
      }),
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
      getLocationsMorelocationsV1: build.query<PagedResult<LocationSummary>, MoreLocationsQuery>({
        async queryFn(query, _context, _options, send) {
          const answer = await readAllPages<LocationSummary>((page) => send(readLocations({ ...query, ...page })), { limit: query.limit });
          return "error" in answer ? answer : { data: withNames(answer.data) };
        },
        providesTags: ["locationsMorelocationsV1"],
      }),
      putLocationsNotificationsV1: build.mutation<ServiceAnswer, { locationId: string; enable: boolean }>({
        query: put("v1/locations/notifications"),
        // The service derives a customer's switch from those of its locations.
        invalidatesTags: (_answer, failure) =>
          failure ? ["locationsNotificationsV1"] : ["locationsNotificationsV1", "customersV2", "locationsV3"],
        onQueryStarted({ locationId, enable }, mutation) {
          const { getLocationsMorelocationsV1, getLocationsV3 } = locationsApi.endpoints;
          function change({ items }: { items: { locationId: string; hasNotificationsEnabled?: boolean }[] }) {
            const location = items.find((item) => item.locationId === locationId);
            if (location) location.hasNotificationsEnabled = enable;
          }
          // The location's own record too: its form sends the switch along with every other field.
          optimistically(mutation, patchAll(getLocationsMorelocationsV1, change), patchAll(getLocationsV3, change));
        },
      }),
      /** `disable`: true stops the automatic claiming of discovered devices. */
      updateLocationAutoClaim: build.mutation<ServiceAnswer, { locationId: string; disable: boolean }>({
        query: put("v1/locations/autoclaim"),
        invalidatesTags: ["locationsV2", "locationsV3", "locationsLocationIdDiscoveredDevicesV1"],
      }),
      updateReleaseTier: build.mutation<ServiceAnswer, ReleaseTierChange>({
        query: put("v1/locations/releasetier"),
        invalidatesTags: ["locationsV2", "locationsV3"],
      }),
    }),
  });

export const {
  useGetLocationsV3Query,
  usePostLocationsV3Mutation,
  useGetLocationsV2Query,
  usePutLocationsV2Mutation,
  useDeleteLocationsV2Mutation,
  useDeleteLocationsAutomationV2Mutation,
  useGetLocationsMorelocationsV1Query,
  usePutLocationsNotificationsV1Mutation,
  useUpdateLocationAutoClaimMutation,
  useUpdateReleaseTierMutation,
} = locationsApi;
