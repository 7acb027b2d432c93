/*
 * Reads the dashboard record of one location and wraps the generated hook for callers that may not
 * know the location yet. The wrapper passes on only data that belongs to the location asked for
 * now.
 */
import { api } from "../api";
import { get } from "../requests";

/** `result` is in milliseconds. */
export type LatencyTestResult = { result?: number; host?: string; time?: string };

/**
 * Each top-level field is optional, so a reader has to cope with the absence of any of them.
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

export const locationsDashboardV1Api = api.enhanceEndpoints({ addTagTypes: ["locationsDashboardV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getLocationsDashboardV1: build.query<{ items: LocationDashboard }, { locationId: string }>({
      query: get("v1/locations/dashboard"),
      providesTags: ["locationsDashboardV1"],
      // Nothing refreshes the record, so every visit starts without it and reads it again.
      keepUnusedDataFor: 0,
    }),
  }),
});

/**
 * Without a location the query is skipped, so the empty id is not sent. `refetch` needs a query
 * that has started; RTK Query throws if it is called while skipped.
 */
export function useLocationDashboardQuery(locationId: string | undefined, { skip = false } = {}) {
  const read = locationsDashboardV1Api.useGetLocationsDashboardV1Query({ locationId: locationId ?? "" }, { skip: skip || !locationId });
  // `currentData` is undefined after a change of location until the new answer arrives, whereas
  // `data` would still hold the previous location's record. `isLoading` therefore stays false
  // during a repeated read of the same location.
  return { data: read.currentData, isLoading: read.isFetching && !read.currentData, isError: read.isError, refetch: read.refetch };
}
