import { type Device, putSettings, settingsOf, type World } from "./world";

/** What the cloud itself keeps of a device. All else it has from the device. */
const KEPT_BY_CLOUD = [
  "name",
  "notes",
  "companyId",
  "locationId",
  "roomId",
  "roomName",
  "connectionState",
  "lastSeenTime",
  "hasNotificationsEnabled",
  "firmware",
  "hasFirmwareUpdate",
  "firmwareUpdateStatus",
  "updateType",
] as const;

/** Copies what can change. The rest, such as functions and dates, is shared. */
function copyOf<Value>(value: Value, copies: Map<unknown, unknown>): Value {
  if (typeof value !== "object" || value === null) return value;
  if (copies.has(value)) return copies.get(value) as Value;
  const remember = <Copy>(copy: Copy) => {
    copies.set(value, copy);
    return copy;
  };
  if (Array.isArray(value)) {
    const copy = remember<unknown[]>([]);
    for (const item of value) copy.push(copyOf(item, copies));
    return copy as Value;
  }
  if (value instanceof Map) {
    const copy = remember(new Map());
    for (const [key, item] of value) copy.set(copyOf(key, copies), copyOf(item, copies));
    return copy as Value;
  }
  if (value instanceof Set) {
    const copy = remember(new Set());
    for (const item of value) copy.add(copyOf(item, copies));
    return copy as Value;
  }
  if (Object.prototype.toString.call(value) !== "[object Object]") return value;
  const copy = remember(Object.create(Object.getPrototypeOf(value)));
  for (const [key, item] of Object.entries(value)) copy[key] = copyOf(item, copies);
  return copy;
}

/** For copies that stand in `target`, and share the records of the running world. */
function sharedRecords(world: World, target: World) {
  const { companies, users, sessions, customers, locations, devices } = world;
  const copies = new Map<unknown, unknown>([[world, target]]);
  for (const records of [companies, users, sessions, customers, locations, devices]) {
    for (const record of records.values()) copies.set(record, record);
  }
  return copies;
}

/** Keeps what a device holds now. Answers the way to put it back, or into another device of its model. */
export function keepSettings(world: World, { deviceId, safeVoltageControl, safeVoltageValue }: Device) {
  const copy = (settings: unknown[]) => copyOf(settings, sharedRecords(world, world));
  const kept = copy(settingsOf(world, deviceId));
  return (device: Device) => {
    putSettings(world, device.deviceId, copy(kept));
    // Of the device's record only these are settings.
    Object.assign(device, { safeVoltageControl, safeVoltageValue });
  };
}

/** A world in which these devices stay as they are now. The cloud's own records are those of the running world. */
export function keepPast(world: World, devices: Device[]) {
  const past: World = { ...world, devices: new Map(world.devices) };
  const copies = sharedRecords(world, past);
  for (const device of devices) {
    const copy = { ...device };
    copies.set(device, copy);
    past.devices.set(device.deviceId, copy);
  }
  past.states = copyOf(world.states, copies);

  return {
    world: past,
    /** Brings up to date what the cloud keeps of them. */
    refresh() {
      for (const device of devices) {
        const copy = copies.get(device) as Device;
        for (const field of KEPT_BY_CLOUD) if (field in device) copy[field] = device[field] as never;
      }
    },
  };
}
