import { patchAll, patchOne } from "../cachePatches";
import { devicesApi, getDevicesV1 } from "../slices/devices.slice";
import type { DeviceFacts } from "./deviceDetails";

/** For `optimistically`: the fields go into the device's record and into its row of every cached list. */
export function patchDevice(deviceId: string, fields: DeviceFacts) {
  return [
    patchOne(devicesApi.endpoints.getDevicesDetailsV1, { deviceId }, (record) => Object.assign(record, fields)),
    patchAll(getDevicesV1, ({ items }) => {
      const row = items.find((item) => item.deviceId === deviceId);
      if (!row) return;
      Object.assign(row, fields);
      if (fields.name && row.deviceName) row.deviceName = fields.name;
    }),
  ];
}

/** For `optimistically`: the device leaves every cached list. */
export function dropDevice(deviceId: string) {
  return patchAll(getDevicesV1, (list) => {
    list.items = list.items.filter((item) => item.deviceId !== deviceId);
  });
}

/** The reads that list or count a place's devices, and so are stale when one comes or goes. */
export const devicePlaceTags = [
  "devicesV1",
  "customersV2",
  "locationsV3",
  "locationsHeaderV1",
  "locationsDashboardV1",
  "locationsMorelocationsV1",
] as const;
