/*
 * Reads and writes a location's content filtering settings as one remembered record, and tells
 * whether a location depends on a single router of one platform. The plain read, the hook and the
 * save all build the record from the same key, so a save shows wherever the settings are read.
 */
import { ROUTER_REPORT_SECONDS } from "~/network/routers/routerRequests";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { LocationsActions } from "~/services/facades/LocationsActions";
import { queriedRecord, useOpeningQuery } from "../useOpeningQuery";

/**
 * The location id is part of the key, which keeps the settings of different locations apart.
 */
export const contentFilteringKey = (locationId: string) => ["/v1/locations/contentfiltering", locationId];

/** Kept by the location's router, which reports it late. */
const storedFiltering = (locationId: string) =>
  queriedRecord(contentFilteringKey(locationId), async () => (await LocationsActions.readContentFiltering({ locationId })).data, {
    seconds: ROUTER_REPORT_SECONDS,
  });

export const readContentFiltering = (locationId: string) => storedFiltering(locationId).read();

export const useContentFiltering = (locationId: string) => useOpeningQuery(storedFiltering(locationId));

export function saveContentFiltering(change: Parameters<typeof LocationsActions.updateContentFiltering>[0]) {
  const { locationId, enableContentFiltering, contentFilteringOption } = change;
  async function send() {
    const { data } = await LocationsActions.updateContentFiltering(change);
    // The request can succeed and still report a failure in its body. Throwing makes the write
    // fail, so the caller shows its error and the page stays open.
    if (data.status === "failure") throw new Error("The router has not taken the settings");
  }
  // Lays the saved values over the known settings. Without a level in the change, the former one
  // is kept instead of being overwritten with undefined.
  return storedFiltering(locationId).write(send, (settings) => ({
    ...settings,
    isContentFilteringEnabled: enableContentFiltering,
    ...(contentFilteringOption && { contentFilteringOption }),
  }));
}

/** Such a router filters only behind its flag. */
export function hasOnlyR70Router(devices: DeviceListItem[] = []) {
  // Disconnected routers do not count, and the type may contain ROUTER in any case.
  const routers = devices.filter(({ connected, type }) => connected && type?.toUpperCase().includes("ROUTER"));
  // Two connected routers give false even if both are of this platform, as does a router without a
  // platform.
  return routers.length === 1 && routers[0].platform?.toLowerCase() === "r70";
}
