import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { LocationsActions } from "~/services/facades/LocationsActions";

export const contentFilteringKey = (locationId: string) => ["/v1/locations/contentfiltering", locationId];

export const readContentFiltering = async (locationId: string) => (await LocationsActions.readContentFiltering({ locationId })).data;

/** Such a router filters only behind its flag. */
export function hasOnlyR70Router(devices: DeviceListItem[] = []) {
  const routers = devices.filter(({ connected, type }) => connected && type?.toUpperCase().includes("ROUTER"));
  return routers.length === 1 && routers[0].platform?.toLowerCase() === "r70";
}
