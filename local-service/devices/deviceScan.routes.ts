/*
 * Lets a hub scan one device or ping several. The hub has to pass `reachableDevice`, while the
 * targets only need to pass `ownDevice`, since a disconnected target is a valid result.
 */
import { ok, type Routes } from "../answers";
import { isConnected, ownDevice, reachableDevice } from "../records";
import type { World } from "../world";

export const keptBy = "cloud";

export default function deviceScanRoutes(routes: Routes, world: World) {
  routes.post("/v1/hub/scandevice", async (call) => {
    const { hubDeviceId, targetDeviceId } = await call.req.json();
    reachableDevice(call, world, hubDeviceId);
    const target = ownDevice(call, world, targetDeviceId);
    if (isConnected(target)) target.lastSeenTime = world.clock.isoNow();
    return ok(call);
  });

  routes.post("/v1/hub/pinghost", async (call) => {
    const { hubDeviceId, targetDeviceIds } = await call.req.json<{ hubDeviceId: string; targetDeviceIds: string[] }>();
    reachableDevice(call, world, hubDeviceId);
    // `map` looks up all targets before the loop changes the first, so a failing lookup leaves
    // them all unchanged.
    for (const target of targetDeviceIds.map((deviceId) => ownDevice(call, world, deviceId))) {
      // A time of -1 marks a ping without an answer.
      const [pingResponsePercentage, pingResponseTime] = isConnected(target) ? [100, 3] : [0, -1];
      Object.assign(target, { pingResponsePercentage, pingResponseTime, pingLastOccurrence: world.clock.isoNow() });
    }
    return ok(call);
  });
}
