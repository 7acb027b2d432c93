/*
 * Changes a claimed device's state on behalf of the routes: restart, notifications, transfer and
 * release. Apart from the release, each change is also recorded as an activity of the device.
 */
import { Refusal } from "../answers";
import { isRegisteredController } from "../automation/automationSites";
import { noteConnectionState } from "../customers/incidents";
import type { Device, Location, User, World } from "../world";
import { recordActivity } from "./activities";

const REBOOT_SECONDS = 20;

/** The device goes away and comes back. */
export function restartDevice(world: World, device: Device, activity: string, user?: User, seconds = REBOOT_SECONDS) {
  recordActivity(world, device, activity, user);
  Object.assign(device, { connectionState: "STATE4", lastSeenTime: world.clock.isoNow() });
  noteConnectionState(world, device);
  // By default the device is back after 20 s. Both changes of state are passed to
  // `noteConnectionState` after they are made, and the return is recorded without a user.
  world.clock.after(seconds * 1000, () => {
    device.connectionState = "STATE1";
    noteConnectionState(world, device);
    recordActivity(world, device, "Device connected");
  });
}

export function setNotifications(world: World, device: Device, enable: boolean, user: User) {
  device.hasNotificationsEnabled = enable;
  recordActivity(world, device, enable ? "Notifications enabled" : "Notifications disabled", user);
}

/** Without a location the device goes to the inventory. */
export function transferDevice(world: World, device: Device, location: Location | undefined, user: User) {
  // The room is cleared with each move, because it belongs to the location that the device leaves.
  Object.assign(device, { locationId: location?.locationId, roomId: undefined, roomName: undefined });
  recordActivity(world, device, `Transferred to ${location?.name ?? "the inventory"}`, user);
}

export function unclaimDevice(world: World, device: Device) {
  // The refusal comes before the deletion, so a registered controller stays as it is.
  if (isRegisteredController(device)) throw new Refusal(400, "A registered controller must be unregistered before it can be deleted.");
  world.devices.delete(device.deviceId);
}
