/*
 * Stores and returns network keys in one map per world, shared by device ids and location ids.
 * Reading gives the device's key next to its location's, either one undefined until it is set.
 */
import { ok, Refusal, type Routes } from "../answers";
import { ownDevice, reachableDevice } from "../records";
import { type World, worldState } from "../world";

/** By the id of a device or of a location. */
export const networkKeysOf = worldState(() => new Map<string, string>());

export default function networkKeyRoutes(routes: Routes, world: World) {
  const keys = networkKeysOf(world);

  routes.get("/v1/devices/networkkey", (call) => {
    const { deviceId, locationId = "" } = ownDevice(call, world, call.req.query("deviceId"));
    return ok(call, { deviceNetworkKey: keys.get(deviceId), locationNetworkKey: keys.get(locationId) });
  });

  routes.put("/v1/devices/networkkey", async (call) => {
    const { networkKey, saveToLocation, ...body } = await call.req.json();
    const { deviceId, locationId } = reachableDevice(call, world, body.deviceId);
    // Lower-case digits are refused too, and nothing is stored until the key has passed.
    if (!/^[0-9A-F]{32}$/.test(networkKey)) throw new Refusal(400, "A network key is 32 hexadecimal characters.");
    keys.set(deviceId, networkKey);
    // Without saveToLocation the location keeps its earlier key.
    if (saveToLocation && locationId) keys.set(locationId, networkKey);
    return ok(call);
  });
}
