import type { Device, DeviceRecord, World } from "./world";

const files = import.meta.glob<DeviceRecord>("./**/*.device.ts", { import: "default", eager: true });

/** Every `<kind>.device.ts` is a kind of device, named after it. */
export const deviceKinds = new Map(Object.entries(files).map(([path, record]) => [path.replace(/^.*\/|\.device\.ts$/g, ""), record]));

type Placement = Partial<Device> & Pick<Device, "deviceId" | "companyId">;

function numberFrom(text: string) {
  return [...text].reduce((hash, letter) => (Math.imul(hash, 31) + letter.charCodeAt(0)) >>> 0, 7);
}

/** Puts a healthy device of that kind into the world. Nested values stay shared with the kind: replace them, never edit them. */
export function addDevice(world: World, kind: string, placement: Placement): Device {
  const record = deviceKinds.get(kind);
  if (!record) throw new Error(`There is no ${kind}.device.ts in the local service`);
  const number = numberFrom(placement.deviceId);
  const hex = number.toString(16).padStart(8, "0").toUpperCase();
  const device: Device = {
    kind,
    macAddress: `02:5A:${hex.replace(/..(?!$)/g, "$&:")}`,
    lanAddress: `192.168.${1 + ((number >>> 8) % 4)}.${2 + (number % 250)}`,
    serialNumber: `SN${hex}`,
    serviceTag: `ST${number}`,
    connectionState: "STATE1",
    firstSeenTime: "2024-03-04T15:30:00Z",
    lastSeenTime: world.clock.isoNow(),
    hasNotificationsEnabled: true,
    hasFirmwareUpdate: false,
    firmwareUpdateStatus: "NONE",
    updateType: "NONE",
    ...record,
    ...placement,
  };
  world.devices.set(device.deviceId, device);
  return device;
}
