import { type Device, stateById, type World } from "../world";

/** `source` is who did it: a user's name, or "DEVICE" for what the device reported itself. */
export type Activity = { activityId: string; source: string; display: string; dateTime: string };

/** By device: what has happened to it since the service started, newest first. */
export const activitiesOf = stateById((): Activity[] => [], "cloud");

export function recordActivity(
  world: World,
  { deviceId }: Pick<Device, "deviceId">,
  display: string,
  user?: { firstName: string; lastName: string },
) {
  const source = user ? `${user.firstName} ${user.lastName}` : "DEVICE";
  activitiesOf(world, deviceId).unshift({ activityId: world.newId("activity"), source, display, dateTime: world.clock.isoNow() });
}
