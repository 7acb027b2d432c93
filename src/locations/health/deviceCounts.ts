import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { DeviceHealth, deviceHealthStep } from "~/ui/health/DeviceHealth";

export const healthOf = (device: DeviceListItem) =>
  deviceHealthStep({ ...device, poeStatus: device.poe?.notifyPoe, tempSensorActiveAlarms: device.triggeredAlarmCount });

export function deviceCounts(devices: DeviceListItem[] = []) {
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
