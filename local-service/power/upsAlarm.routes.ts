/*
 * Serves and changes the two alarm switches held for each device id, which start as enabled and
 * not muted. The device is resolved before its state is looked up, so an unknown or foreign id
 * ends in 404 and a disconnected device in 503.
 */
import { ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";

export const upsAlarmOf = stateById(() => ({ enabled: true, muted: false }));

export default function upsAlarmRoutes(routes: Routes, world: World) {
  routes.get("/v1/voltaro/upsalarmsettings", (call) => {
    const { deviceId } = reachableDevice(call, world, call.req.query("deviceId"));
    return ok(call, { deviceId, ...upsAlarmOf(world, deviceId) });
  });

  routes.put("/v1/voltaro/upsalarmsettings", async (call) => {
    const { deviceId, ...fields } = await call.req.json();
    const alarm = upsAlarmOf(world, reachableDevice(call, world, deviceId).deviceId);
    // A field left out of the body keeps its held value: { muted: true } alone mutes an enabled
    // alarm.
    const { enabled, muted } = { ...alarm, ...fields };
    if (typeof enabled !== "boolean" || typeof muted !== "boolean") throw new Refusal(400, "The alarm settings are incomplete.");
    Object.assign(alarm, { enabled, muted });
    return ok(call);
  });
}
