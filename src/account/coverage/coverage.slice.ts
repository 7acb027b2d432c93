import { readAllPages } from "~/services/allPages";
import { api } from "~/services/api";
import { countText } from "~/services/format/pluralize";
import { getList } from "~/services/requests";
import type { ListQuery, PagedResult } from "~/services/serviceAnswer";

export type CoverageRow = {
  locationId: string;
  customerId: string;
  customerName?: string;
  /** The location's. */
  name?: string;
  /** "pro"; any other value counts as basic. */
  licenseType?: string;
  groupCount?: number;
  isMonitoredByOwnerOnly?: boolean;
  /** The same mark, as the older list reads it. */
  monitoredByOwnerOnly?: boolean;
};

export const monitoredByText = (groupCount = 0, isOwnerOnly?: boolean) => (isOwnerOnly ? "Owner Only" : countText(groupCount, "Group"));

const readCoverage = getList("v1/locations/coverage");

const coverageApi = api.enhanceEndpoints({ addTagTypes: ["locationsCoverageV1"] }).injectEndpoints({
  endpoints: (build) => ({
    /** Every location; `limit` is only the size of the pages. */
    getLocationsCoverageV1: build.query<PagedResult<CoverageRow>, ListQuery>({
      queryFn: (query, _api, _options, send) =>
        readAllPages<CoverageRow>((page) => send(readCoverage({ ...query, ...page })), { limit: query.limit }),
      providesTags: ["locationsCoverageV1"],
    }),
  }),
});

export const { useGetLocationsCoverageV1Query } = coverageApi;
