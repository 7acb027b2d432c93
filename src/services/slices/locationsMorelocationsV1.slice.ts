/*
 * Reads a customer's locations page by page and caches them as one joined list. Since `limit` is
 * part of the cache key, two page sizes make two entries for the same locations.
 */
import { readAllPages } from "../allPages";
import { api } from "../api";
import { get } from "../requests";
import type { ListQuery, PagedResult } from "../serviceAnswer";
import type { LocationSummary } from "./Location";

/** `limit` is the size of a page; the answer always holds every location. */
export type MoreLocationsQuery = ListQuery & { customerId: string };

const readLocations = get("v1/locations/morelocations");

export const locationsMorelocationsV1Api = api.enhanceEndpoints({ addTagTypes: ["locationsMorelocationsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getLocationsMorelocationsV1: build.query<PagedResult<LocationSummary>, MoreLocationsQuery>({
      // `page` is spread last so that its fields replace those of the query; otherwise each
      // request could ask for the same page.
      queryFn: (query, _context, _options, send) =>
        readAllPages<LocationSummary>((page) => send(readLocations({ ...query, ...page })), { limit: query.limit }),
      providesTags: ["locationsMorelocationsV1"],
    }),
  }),
});

export const { useGetLocationsMorelocationsV1Query } = locationsMorelocationsV1Api;
