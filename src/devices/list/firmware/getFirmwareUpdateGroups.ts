import { type FirmwareDetails, getFirmwareDetails } from "~/device-page/firmware/firmwareDetails";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";

export type FirmwareUpdateGroup = {
  devices: DeviceListItem[];
  deviceCount: number;
  /** Of the first device, and only to be shown: the group may hold other models, which take other packages. */
  firmwareDetails: FirmwareDetails;
  upgradeVersion: string;
};

/** The devices by the firmware that they run. A group whose details can't be read is left out. */
export async function getFirmwareUpdateGroups(devices: DeviceListItem[]): Promise<FirmwareUpdateGroup[]> {
  const byFirmware = new Map<string | undefined, DeviceListItem[]>();
  for (const device of devices) {
    const key = device.model ? device.firmware : undefined;
    byFirmware.set(key, [...(byFirmware.get(key) ?? []), device]);
  }

  const reads = await Promise.allSettled([...byFirmware.values()].map(readGroup));
  return reads.flatMap((read) => (read.status === "fulfilled" ? read.value : []));
}

async function readGroup(devices: DeviceListItem[]): Promise<FirmwareUpdateGroup> {
  const firmwareDetails = await getFirmwareDetails(devices[0].deviceId);
  return { devices, deviceCount: devices.length, firmwareDetails, upgradeVersion: firmwareDetails.upgrade?.version || "unknown" };
}
