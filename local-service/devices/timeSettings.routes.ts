import { isoTimeIn } from "~/services/time-zones/siteClock";
import { ok, Refusal, type Routes } from "../answers";
import { timeZones, zoneWithId } from "../locations/timeZones.routes";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";

const MINUTE_MS = 60_000;

/** A device starts in the zone of its location. */
export const timeZoneOf = stateById((deviceId, world) => {
  const location = world.locations.get(world.devices.get(deviceId)?.locationId ?? "");
  const { name, notes, offset } = zoneWithId(location?.timeZoneId) ?? timeZones[0];
  return { name, notes, offset, daylightSavings: "enabled" };
});

/** How far the clock was set ahead of the right time. */
const clockErrorOf = stateById(() => ({ ms: 0 }));

const currentTimeOf = (world: World, deviceId: string) =>
  isoTimeIn(timeZoneOf(world, deviceId).name, world.clock.now() + clockErrorOf(world, deviceId).ms) ?? "";

/** What the device's own clock shows: "2026-05-01T19:30:00". */
export const deviceTime = (world: World, deviceId: string) => currentTimeOf(world, deviceId).slice(0, 19);

export default function timeSettingsRoutes(routes: Routes, world: World) {
  routes.get("/v1/devices/timesettings", (call) => {
    const { deviceId } = reachableDevice(call, world, call.req.query("deviceId"));
    const currentTime = currentTimeOf(world, deviceId);
    return ok(call, { deviceId, ...timeZoneOf(world, deviceId), dateTime: deviceTime(world, deviceId), currentTime });
  });

  routes.put("/v1/devices/timesettings", async (call) => {
    const { deviceId, name, notes, offset, currentTime, daylightSavings } = await call.req.json();
    const stored = timeZoneOf(world, reachableDevice(call, world, deviceId).deviceId);
    if (!timeZones.some((zone) => zone.name === name && zone.notes === notes)) throw new Refusal(400, "The time zone is not known.");
    const setTo = Date.parse(currentTime);
    if (Number.isNaN(setTo)) throw new Refusal(400, "The time is not valid.");
    // The clock trusts the offset at the text's end. Whole minutes make up for the time that the request has taken.
    clockErrorOf(world, deviceId).ms = Math.round((setTo - world.clock.now()) / MINUTE_MS) * MINUTE_MS;
    Object.assign(stored, { name, notes, offset, daylightSavings: daylightSavings ?? stored.daylightSavings });
    return ok(call);
  });
}
