import { useQuery } from "@tanstack/react-query";
import { apiClient } from "../apiClient";
import { queryClient } from "../queryClient";
import { findZoneAt, isDaylightSavingTime, listTimeZones, type ServiceTimeZone, type TimeZone } from "./timeZones";

const NO_ZONES: TimeZone[] = [];

const zonesQuery = {
  queryKey: ["timeZones"],
  queryFn: async () => listTimeZones((await apiClient.get<{ items: ServiceTimeZone[] }>("/v1/timezones")).data.items),
  staleTime: Number.POSITIVE_INFINITY,
  retry: false,
};

export const readTimeZones = () => queryClient.fetchQuery(zonesQuery);

/** The service's zones, none until they are read, the one that matches the browser's clock, and how the read stands. */
export function useTimeZones() {
  const { data, error, isFetching, refetch } = useQuery(zonesQuery);
  const zones = data ?? NO_ZONES;
  const now = new Date();
  const browserZone = findZoneAt(zones, now.getTimezoneOffset(), isDaylightSavingTime(now));
  return [zones, browserZone, { currentData: data, error, isFetching, refetch }] as const;
}
