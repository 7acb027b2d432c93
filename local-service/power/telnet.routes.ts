/*
 * Reads and saves a unit's unencryptedApi flag, kept per device, and has the unit restarted after
 * each save.
 */
import { ok, Refusal, type Routes } from "../answers";
import { restartDevice } from "../devices/deviceLifecycle";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";

const REBOOT_DELAY_MS = 5000;

export const telnetOf = stateById(() => ({ unencryptedApi: false }));

export default function telnetRoutes(routes: Routes, world: World) {
  routes.get("/v1/voltaro/telnet", (call) => {
    const { deviceId } = reachableDevice(call, world, call.req.query("deviceId"));
    return ok(call, { deviceId, ...telnetOf(world, deviceId) });
  });

  routes.put("/v1/voltaro/telnet", async (call) => {
    const { deviceId, unencryptedApi } = await call.req.json();
    const unit = reachableDevice(call, world, deviceId);
    // Only a real boolean passes; the text "true" is refused before anything is stored or a
    // restart planned.
    if (typeof unencryptedApi !== "boolean") throw new Refusal(400, "The setting is missing.");
    telnetOf(world, deviceId).unencryptedApi = unencryptedApi;
    const { user } = call.var;
    // The delay lets the answer go out before the restart. The user is read beforehand, so the
    // callback does not depend on the call.
    world.clock.after(REBOOT_DELAY_MS, () => restartDevice(world, unit, "Telnet control changed", user));
    return ok(call);
  });
}
