import { useQuery } from "@tanstack/react-query";
import { apiClient } from "../apiClient";
import { queryClient } from "../queryClient";
import { findZoneAt, isDaylightSavingTime, listTimeZones, type ServiceTimeZone, type TimeZone } from "./timeZones";

const NO_ZONES: TimeZone[] = [];

const zonesQuery = {
  queryKey: ["timeZones"],
  queryFn: async () => listTimeZones((await apiClient.get<{ items: ServiceTimeZone[] }>("/v1/timezones")).data.items),
  staleTime: Number.POSITIVE_INFINITY,
};

export const readTimeZones = () => queryClient.fetchQuery(zonesQuery);

/** The service's zones, none until they are read, and the one that matches the browser's clock. */
export function useTimeZones(): [zones: TimeZone[], browserZone: TimeZone | undefined] {
  const { data: zones = NO_ZONES } = useQuery(zonesQuery);
  const now = new Date();
  return [zones, findZoneAt(zones, now.getTimezoneOffset(), isDaylightSavingTime(now))];
}
