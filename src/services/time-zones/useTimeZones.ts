/*
 * Fetches the list of time zones through one set of query options, which the hooks and the plain
 * async read share. An answer never goes stale, so later reads take it from the cache, and a
 * failed read is not repeated by itself.
 */
import { useQuery } from "@tanstack/react-query";
import { useMemo } from "react";
import { apiClient } from "../apiClient";
import { queryClient } from "../queryClient";
import { findBrowserZone } from "./browserZone";
import { listTimeZones, type ServiceTimeZone, type TimeZone } from "./timeZones";

/**
 * One array for all renders: a fresh `[]` would make the memo below search again each time.
 */
const NO_ZONES: TimeZone[] = [];

const zonesQuery = {
  queryKey: ["timeZones"],
  queryFn: async () => listTimeZones((await apiClient.get<{ items: ServiceTimeZone[] }>("/v1/timezones")).data.items),
  staleTime: Number.POSITIVE_INFINITY,
  retry: false,
};

export const readTimeZones = () => queryClient.fetchQuery(zonesQuery);

export function useTimeZoneList() {
  const { data, error, isFetching, refetch } = useQuery(zonesQuery);
  return { currentData: data, error, isFetching, refetch };
}

/** The service's zones, none until they are read, the one that matches the browser's, and how the read stands. */
export function useTimeZones() {
  const read = useTimeZoneList();
  const zones = read.currentData ?? NO_ZONES;
  const browserZone = useMemo(() => findBrowserZone(zones), [zones]);
  return [zones, browserZone, read] as const;
}
