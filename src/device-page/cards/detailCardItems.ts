/*
 * Turns status records into the data of tiles, without drawing anything. What isn't known is left
 * out of the list, so no tile comes with a blank value.
 */
import { getConnectionStatusCell } from "~/ui/grid/status/statusCells";
import { DeviceHealth } from "~/ui/health/DeviceHealth";
import type { DetailCardItem } from "./DetailCard";

type DisplayStatus = {
  arcState?: string | null;
  currentlyPlaying?: string | null;
  isAuthenticated?: boolean | null;
  isPoweredOn?: boolean | null;
  lampHours?: number | string | null;
  firmwareVersion?: string | null;
};

export type ConnectionPowerStatus = { connectionStatus?: string | null; powerConsumptionWatts?: number | null };

export function buildDisplayDetailItems(status: DisplayStatus = {}): DetailCardItem[] {
  const { arcState, currentlyPlaying, isAuthenticated, isPoweredOn, lampHours, firmwareVersion } = status;
  // Unknown is kept apart from `false`: the first gives no tiles, the second a single one that
  // says "No" with limited health.
  if (isAuthenticated === undefined || isAuthenticated === null) return [];
  if (!isAuthenticated) return [{ title: "Authenticated", value: "No", valueHealth: DeviceHealth.Limited }];
  // Missing values become empty texts, which the filter at the end drops. The hours are made a
  // text first because the number 0 would be dropped too, while "0" stays. "TV Powered" is never
  // empty, so an unknown power state reads "Off".
  return [
    { title: "Authenticated", value: "Yes" },
    { title: "Currently Playing", value: currentlyPlaying ?? "" },
    { title: "TV Powered", value: isPoweredOn ? "On" : "Off" },
    { title: "Arc State", value: arcState === "not_ready" ? "Not Ready" : (arcState ?? "") },
    { title: "Device Hours", value: String(lampHours ?? "") },
    { title: "Firmware Version", value: firmwareVersion ?? "" },
  ].filter(({ value }) => value);
}

/** @unlinked `ConnectionPowerDetailCards` shows a device's status, and each tile without the other. */
export function buildConnectionDetailItems({ connectionStatus, powerConsumptionWatts }: ConnectionPowerStatus = {}): DetailCardItem[] {
  // The `typeof` test lets 0 watts through, which a plain truth test would turn away.
  if (!connectionStatus || typeof powerConsumptionWatts !== "number") return [];
  // Only the cell's icon is used; the tile's text is the raw status.
  const [, , , icon] = getConnectionStatusCell({ status: connectionStatus });
  return [
    { title: "Connection", value: connectionStatus, iconComponent: icon },
    { title: "Power Consumption", value: `${powerConsumptionWatts} W` },
  ];
}
