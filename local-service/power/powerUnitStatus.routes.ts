/*
 * Answers a unit's status by merging its summed readings, flags from its record and its per-outlet
 * lists into one flat object.
 */
import { ok, type Routes } from "../answers";
import { reachableDevice } from "../records";
import type { World } from "../world";
import { outletReadings } from "./outlets";
import { powerReadings } from "./powerReadings";

export default function powerUnitStatusRoutes(routes: Routes, world: World) {
  routes.get("/v1/voltaro/status", (call) => {
    const unit = reachableDevice(call, world, call.req.query("deviceId"));
    // The defaults give an explicit false for flags that a record leaves out, as JSON drops
    // undefined values.
    const { deviceId, connectionState, hasUps = false, powerLost = false, international = false } = unit;
    return ok(call, {
      ...powerReadings(world, unit),
      deviceId,
      connectionState,
      hasUps,
      powerLost,
      international,
      ...outletReadings(world, unit),
    });
  });
}
