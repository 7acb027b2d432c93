/*
 * Adds to the shared `api` a query that reads the whole list of locations, page after page, and
 * caches it as one answer under its own tag.
 */
import { readAllPages } from "~/services/allPages";
import { api } from "~/services/api";
import { getList } from "~/services/requests";
import type { ListQuery, PagedResult } from "~/services/serviceAnswer";
import type { LocationSummary } from "~/services/slices/Location";

const readLocations = getList("v2/locations/simple");

export const mapLocationsApi = api.enhanceEndpoints({ addTagTypes: ["locationsSimpleV2"] }).injectEndpoints({
  endpoints: (build) => ({
    // `limit` is the size of a page; the answer always holds every location.
    getLocationsSimpleV2: build.query<PagedResult<LocationSummary>, ListQuery>({
      // `page` is spread last, so its values win over those of the caller's query.
      queryFn: (query, _context, _options, send) =>
        readAllPages<LocationSummary>((page) => send(readLocations({ ...query, ...page })), { limit: query.limit }),
      providesTags: ["locationsSimpleV2"],
    }),
  }),
});

export const { useGetLocationsSimpleV2Query } = mapLocationsApi;
