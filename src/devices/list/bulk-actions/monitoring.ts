import type { DeviceListItem } from "~/services/devices/DeviceListItem";

/** A discovered device that nobody has named yet: an alert about it would tell nothing. */
export const isPlaceholder = ({ name }: DeviceListItem) => name?.toLowerCase() === "unspecified";

export const areAllMonitored = (devices: DeviceListItem[]) => devices.every((device) => device.hasNotificationsEnabled);

type MonitoringStep = { step: "refuse" | "enable" | "ask"; devices: DeviceListItem[] };

/** What "Monitor" does to a selection: on goes at once, off is asked first. */
export function planMonitoring(selected: DeviceListItem[]): MonitoringStep {
  if (selected.length && selected.every(isPlaceholder)) return { step: "refuse", devices: [] };
  const devices = selected.filter((device) => device.hasNotificationsEnabled || !isPlaceholder(device));
  return { step: areAllMonitored(devices) ? "ask" : "enable", devices };
}
