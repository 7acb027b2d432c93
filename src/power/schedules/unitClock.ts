import { DevicesActions } from "~/services/facades/DevicesActions";
import { parseWallTime } from "~/services/time-zones/siteClock";

/** What the unit's own clock shows, by which it runs its schedules. */
export async function readUnitClock(deviceId: string) {
  const { data } = await DevicesActions.readDeviceTime(deviceId);
  // "2024-05-01T19:05:00-04:00"
  const now = parseWallTime(data.currentTime.slice(0, 16), "YYYY-MM-DDTHH:mm");
  if (!now.isValid()) throw new Error("The unit has no valid time");
  return now;
}
