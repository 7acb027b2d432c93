/*
 * Loads a location's whole device list into one React Query result. The caller's choices become
 * the filter, sort and flags of a request, which readAllPages repeats with the fields of each
 * page. An answer with an error is thrown, so that the query itself fails. Without a locationId
 * the query stays disabled.
 */
import { keepPreviousData, useQuery } from "@tanstack/react-query";
import { readAllPages } from "~/services/allPages";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { getDevices } from "~/services/facades/getDevices";
import { filterPair, joinFilters, searchPair } from "~/services/filters";

type Choice = {
  locationId?: string;
  searchText?: string;
  /** "column:direction" */
  sortVal?: string;
  connectedStatus?: string;
  filter?: string;
  isMonitored?: boolean;
  isDegraded?: boolean;
};

const STATUS_FILTERS: Record<string, string> = { connected: "connected:true", disconnected: "connected:false", degraded: "degraded:true" };
const SORT_FIELDS: Record<string, string> = {
  status: "connected",
  deviceName: "name",
  manufacturer: "brand",
  ipAddress: "lanAddress",
  update: "firmware",
};

/** All devices of a location, for the pickers of the agent's tools. */
export function useDeviceListDataAll({ locationId = "", searchText, sortVal, connectedStatus, filter, isMonitored, isDegraded }: Choice) {
  // A sort of "status:desc" leaves as "connected:desc", while a column missing from SORT_FIELDS
  // passes unchanged. Both flags turn false into undefined, so an unset flag puts no condition on
  // the list instead of asking for the opposite.
  const query = {
    filter: joinFilters(
      filterPair("locationId", locationId),
      searchPair("name", searchText ?? ""),
      STATUS_FILTERS[connectedStatus ?? ""],
      filter,
    ),
    sort: sortVal?.replace(/^[^:]+/, (column) => SORT_FIELDS[column] ?? column) || undefined,
    monitored: isMonitored || undefined,
    degraded: isDegraded || undefined,
  };

  return useQuery({
    queryKey: ["deviceListDataAll", locationId, searchText, sortVal, connectedStatus, filter, isMonitored, isDegraded],
    async queryFn() {
      const list = await readAllPages<DeviceListItem>((page) => getDevices({ ...query, ...page }));
      if ("error" in list) throw list.error;
      return list.data;
    },
    enabled: Boolean(locationId),
    placeholderData: keepPreviousData,
    refetchInterval: 90_000,
    refetchOnWindowFocus: false,
  });
}
