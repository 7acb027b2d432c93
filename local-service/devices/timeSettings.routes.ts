import { formatUtcOffset } from "~/services/time-zones/timeZones";
import { ok, Refusal, type Routes } from "../answers";
import { timeZones } from "../locations/timeZones.routes";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";

/** A device starts in the zone of its location. */
export const timeZoneOf = stateById((deviceId, world) => {
  const location = world.locations.get(world.devices.get(deviceId)?.locationId ?? "");
  const { name, notes, offset } = timeZones.find((zone) => zone.name === location?.timeZoneId) ?? timeZones[0];
  return { name, notes, offset, daylightSavings: "enabled" };
});

// A schedule asks every minute, and a format is slow to build.
const formats = new Map<string, Intl.DateTimeFormat>();

/** What the device's own clock shows: "2026-05-01T19:30:00". */
export function deviceTime(world: World, deviceId: string) {
  const timeZone = timeZoneOf(world, deviceId).name;
  // Swedish dates are written the ISO way.
  const format = formats.get(timeZone) ?? new Intl.DateTimeFormat("sv-SE", { timeZone, dateStyle: "short", timeStyle: "medium" });
  formats.set(timeZone, format);
  return format.format(world.clock.now()).replace(" ", "T");
}

export default function timeSettingsRoutes(routes: Routes, world: World) {
  routes.get("/v1/devices/timesettings", (call) => {
    const { deviceId } = reachableDevice(call, world, call.req.query("deviceId"));
    const dateTime = deviceTime(world, deviceId);
    const minutesWest = Math.round((world.clock.now() - Date.parse(`${dateTime}Z`)) / 60_000);
    return ok(call, { deviceId, ...timeZoneOf(world, deviceId), dateTime, currentTime: dateTime + formatUtcOffset(minutesWest, ":") });
  });

  routes.put("/v1/devices/timesettings", async (call) => {
    const { deviceId, name, notes, offset, currentTime, daylightSavings } = await call.req.json();
    const stored = timeZoneOf(world, reachableDevice(call, world, deviceId).deviceId);
    if (!timeZones.some((zone) => zone.name === name && zone.notes === notes)) throw new Refusal(400, "The time zone is not known.");
    if (Number.isNaN(Date.parse(currentTime))) throw new Refusal(400, "The time is not valid.");
    Object.assign(stored, { name, notes, offset, daylightSavings: daylightSavings ?? stored.daylightSavings });
    return ok(call);
  });
}
