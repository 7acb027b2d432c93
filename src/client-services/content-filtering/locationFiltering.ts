import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { LocationsActions } from "~/services/facades/LocationsActions";
import { queryClient } from "~/services/queryClient";
import { takeTurn } from "~/services/requestOrder";
import { useOpeningQuery } from "../useOpeningQuery";

export const contentFilteringKey = (locationId: string) => ["/v1/locations/contentfiltering", locationId];

export const readContentFiltering = async (locationId: string) => (await LocationsActions.readContentFiltering({ locationId })).data;

const filteringTurns = (locationId: string) => `contentFiltering ${locationId}`;

export const useContentFiltering = (locationId: string) =>
  useOpeningQuery({
    queryKey: contentFilteringKey(locationId),
    read: () => readContentFiltering(locationId),
    turns: filteringTurns(locationId),
  });

export async function saveContentFiltering(change: Parameters<typeof LocationsActions.updateContentFiltering>[0]) {
  const { data } = await takeTurn(filteringTurns(change.locationId), () => LocationsActions.updateContentFiltering(change));
  if (data.status === "failure") throw new Error("The router has not taken the settings");
  queryClient.invalidateQueries({ queryKey: contentFilteringKey(change.locationId) });
}

/** Such a router filters only behind its flag. */
export function hasOnlyR70Router(devices: DeviceListItem[] = []) {
  const routers = devices.filter(({ connected, type }) => connected && type?.toUpperCase().includes("ROUTER"));
  return routers.length === 1 && routers[0].platform?.toLowerCase() === "r70";
}
