/*
 * Adds the dashboard record and the open ticket count to the shared API and wraps the dashboard
 * read in a hook for components. The wrapper accepts a location that is not known yet and reports
 * only data that belongs to the current one.
 */
import { api } from "~/services/api";
import { get } from "~/services/requests";

/** `result` is in milliseconds. */
export type LatencyTestResult = { result?: number; host?: string; time?: string };

/**
 * Each field is optional, so readers have to cope with an empty record, which is also what
 * `transformResponse` supplies when the service sends no items.
 */
export type LocationDashboard = {
  publicIP?: string;
  speedTestDeviceName?: string;
  pingTestDeviceName?: string;
  speedTestInaccurate?: boolean;
  canDisplaySpeedTest?: boolean;
  canDisplayPingTest?: boolean;
  canRunSpeedTest?: boolean;
  canRunPingTest?: boolean;
  /** A number of Mbps, or "". */
  lastDownload?: string;
  lastUpload?: string;
  lastSpeedTestTime?: string;
  lastLanPingTest?: LatencyTestResult;
  lastWanPingTest?: LatencyTestResult;
  /** `month` counts from 0. */
  customerReports?: { systemId: string; reports?: { year?: number | string; month?: number }[] };
  firmwareReleaseTiers?: { id: string; description: string; enabled: boolean }[];
};

/**
 * The tag types have to be added before the endpoints are injected, or `providesTags` would not
 * accept them.
 */
export const dashboardApi = api.enhanceEndpoints({ addTagTypes: ["locationsDashboardV1", "locationsOpenticketsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getLocationsDashboardV1: build.query<{ items: LocationDashboard }, { locationId: string }>({
      query: get("v1/locations/dashboard"),
      // Guarantees `data.items` to readers: an answer of `{}` becomes `{ items: {} }`.
      transformResponse: ({ items = {} }: { items?: LocationDashboard }) => ({ items }),
      providesTags: ["locationsDashboardV1"],
      // Nothing refreshes the record, so every visit starts without it and reads it again.
      keepUnusedDataFor: 0,
    }),
    getLocationsOpenticketsV1: build.query<{ openTickets: number }, { locationId: string }>({
      query: get("v1/locations/opentickets"),
      providesTags: ["locationsOpenticketsV1"],
    }),
  }),
});

export const { useGetLocationsOpenticketsV1Query: useOpenTicketsQuery } = dashboardApi;

export function useLocationDashboardQuery(locationId: string | undefined, { skip = false } = {}) {
  // Without a location the query is skipped, so the empty id merely satisfies the type and is
  // never sent.
  const read = dashboardApi.useGetLocationsDashboardV1Query({ locationId: locationId ?? "" }, { skip: skip || !locationId });
  // `currentData` is undefined as soon as the id changes, whereas `data` would still hold the
  // previous location's record. `isLoading` is built from it too, so it is true again for each new
  // location but not during a refetch of one already shown.
  return { data: read.currentData, isLoading: read.isFetching && !read.currentData, isError: read.isError, refetch: read.refetch };
}
