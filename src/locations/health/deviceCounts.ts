/*
 * Turns a location's device list into counts per health, available firmware updates and the total,
 * and offers them as a selector kept per query.
 */
import { createSelector, weakMapMemoize } from "@reduxjs/toolkit";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { selectDeviceItems } from "~/services/devices/useLocationDevices";
import type { DevicesQuery } from "~/services/slices/devices.slice";
import { DeviceHealth, deviceHealthStep } from "~/ui/health/DeviceHealth";

/**
 * The two renamed values come after the spread, so they win over fields of the same name on the
 * device.
 */
export const healthOf = (device: DeviceListItem) =>
  deviceHealthStep({ ...device, poeStatus: device.poe?.notifyPoe, tempSensorActiveAlarms: device.triggeredAlarmCount });

/**
 * An undefined list counts as empty. A device in some other health adds to the total but to none
 * of the three, so these need not sum to it.
 */
export function countDevices(devices: DeviceListItem[] = []) {
  const healths = devices.map(healthOf);
  const count = (wanted: DeviceHealth) => healths.filter((health) => health === wanted).length;
  return {
    critical: count(DeviceHealth.Critical),
    limited: count(DeviceHealth.Limited),
    healthy: count(DeviceHealth.Healthy),
    updates: devices.filter((device) => device.isFirmwareUpdateAvailable).length,
    total: devices.length,
  };
}

/** For `useSelector`, with the record of `useLocationDevicesQueryArgs`. Counts again only when the list changes. */
export const selectLocationDeviceCounts = weakMapMemoize((query: DevicesQuery) => createSelector(selectDeviceItems(query), countDevices));
