import type { WirelessAccessPoint } from "../site/WirelessAccessPoint";
import { isAxFamily } from "../site/WirelessFamily";
import { type AccessPointItem, isController } from "./AccessPointItem";

/** By name, the controllers first. The search does not know the name that a controller keeps for its access point. */
export function filterAccessPoints(items: AccessPointItem[], filter: string): AccessPointItem[] {
  const text = filter.toLowerCase();
  const isMaster = (item: AccessPointItem) => Number(item.currentSettings.role === "master");
  return items
    .filter(({ lanAddress, macAddress, name }) => [lanAddress, macAddress, name].some((field = "") => field?.toLowerCase().includes(text)))
    .sort((a, b) => isMaster(b) - isMaster(a) || (a.name ?? "").localeCompare(b.name ?? ""));
}

/** A later controller goes in front of an earlier one. */
export const controllersFirst = (items: AccessPointItem[]) => [
  ...items.filter(isController).reverse(),
  ...items.filter((item) => !isController(item)),
];

export const countWifi67AccessPoints = (devices: WirelessAccessPoint[]) =>
  devices.filter(({ deviceFamily }) => isAxFamily(deviceFamily)).length;
