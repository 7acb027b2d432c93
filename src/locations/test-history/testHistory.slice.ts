import { api } from "~/services/api";
import { get } from "~/services/requests";

/** Speeds in Mbps, `latency` in milliseconds. */
export type SpeedTestRecord = { createdAt: string; download: number; upload: number; latency: number };
/** `result` is in milliseconds. */
export type LatencyTestRecord = { createdAt: string; result: number };

const itemsOf = <Item>(answer: { items?: Item[] | null } | null) => answer?.items ?? [];

// The agent keeps testing by itself, so every opening of the history reads it anew.
const history = { providesTags: ["testHistory" as const], keepUnusedDataFor: 0 };

export const { useGetSpeedTestHistoryQuery, useGetLatencyTestHistoryQuery } = api
  .enhanceEndpoints({ addTagTypes: ["testHistory"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getSpeedTestHistory: build.query<SpeedTestRecord[], { locationId: string }>({
        query: get("v1/locations/speedtesthistory"),
        transformResponse: itemsOf<SpeedTestRecord>,
        ...history,
      }),
      getLatencyTestHistory: build.query<LatencyTestRecord[], { locationId: string; type: "lan" | "wan" }>({
        query: get("v1/locations/pingtesthistory"),
        transformResponse: itemsOf<LatencyTestRecord>,
        ...history,
      }),
    }),
  });
