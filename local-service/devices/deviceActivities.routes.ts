/*
 * Answers a device's history by putting the activities recorded since the start before a made-up
 * earlier past. That past is state of its own per device, worked out from the clock and the
 * device's connection.
 */
import type { Routes } from "../answers";
import { filterOf, list } from "../lists";
import { isConnected } from "../records";
import { type Device, stateById, type World } from "../world";
import { type Activity, activitiesOf } from "./activities";

const HOUR_MS = 3_600_000;
const INSTALLER = "Service technician";

/** What had happened to a device before the service started, newest first. Of a discovered device nothing is on record. */
function earlierActivities(device: Device, now: number): Activity[] {
  if (device.class === "DISCOVERED") return [];
  // An offline device's past counts back from when it was last seen, so that it ends with going
  // offline; a connected one's counts back from now.
  const lastSeen = isConnected(device) ? now : Date.parse(device.lastSeenTime);
  // The hours are chosen in pairs: a reboot at 26.25 comes three minutes before the device is
  // online again at 26.2.
  const before = (hours: number) => new Date(lastSeen - hours * HOUR_MS).toISOString();
  const past = [
    ...(isConnected(device) ? [] : [["DEVICE", "Device went offline", before(0)]]),
    ["DEVICE", "Device came online", before(26.2)],
    [INSTALLER, "Device was rebooted", before(26.25)],
    ["DEVICE", "Device came online", before(211)],
    ["DEVICE", "Device went offline", before(211.6)],
    [INSTALLER, "Notifications were turned on", before(1190)],
    [INSTALLER, "Device was added", String(device.firstSeenTime)],
  ];
  return past.map(([source, display, dateTime], n) => ({ activityId: `${device.deviceId}-earlier-${n}`, source, display, dateTime }));
}

const earlierActivitiesOf = stateById((deviceId, world) => {
  const device = world.devices.get(deviceId);
  return device ? earlierActivities(device, world.clock.now()) : [];
}, "cloud");

/** Newest first. */
export const activityHistoryOf = (world: World, deviceId: string) => [
  ...activitiesOf(world, deviceId),
  ...earlierActivitiesOf(world, deviceId),
];

export const keptBy = "cloud";

export default function deviceActivityRoutes(routes: Routes, world: World) {
  routes.get("/v1/devices/activities", (call) => {
    const { deviceId = "" } = filterOf(call);
    // Another company's device and an unknown one both get an empty list, not a refusal.
    const isOwn = world.devices.get(deviceId)?.companyId === call.var.user.companyId;
    const activities = isOwn ? activityHistoryOf(world, deviceId) : [];
    // The device was already chosen above and the entries carry no deviceId, so this filter lets
    // them all through.
    return list(call, activities, { filters: { deviceId: () => true } });
  });
}
