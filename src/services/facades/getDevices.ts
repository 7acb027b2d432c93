/*
 * Fetches one page of devices through `apiClient`, optionally asking caches on the way to stand
 * aside.
 */
import { apiClient } from "../apiClient";
import { DeviceApiPath } from "../devices/DeviceApiPath";
import type { DeviceListItem } from "../devices/DeviceListItem";
import type { ListQuery, PagedResult } from "../serviceAnswer";

export type DeviceListQuery = Omit<ListQuery, "search"> & { monitored?: boolean; degraded?: boolean };

export function getDevices({ offset, limit, filter, sort, monitored, degraded, ignoreCache }: DeviceListQuery & { ignoreCache?: boolean }) {
  // `||` also replaces 0: a limit of 0 goes out as 200, so an empty page cannot be asked for.
  return apiClient.get<PagedResult<DeviceListItem>>(DeviceApiPath.GetDevices, {
    params: { offset: offset || 0, limit: limit || 200, filter, sort, monitored, degraded },
    headers: ignoreCache ? { "Cache-Control": "no-cache" } : undefined,
    list: "items",
  });
}
