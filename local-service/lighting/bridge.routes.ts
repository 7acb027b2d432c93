/*
 * Answers with the same fixed list of connected devices for each device that the lookup accepts;
 * the lighting bridge's widget names this route as its source.
 */
import { ok, type Routes } from "../answers";
import { reachableDevice } from "../records";
import type { World } from "../world";

const connectedDevices = [
  { name: "Bar pendants", type: "Dimmer", room: "Lounge", status: "NO ERRORS" },
  { name: "Entrance keypad", type: "Keypad", room: "Hall", status: "NO ERRORS" },
  { name: "Terrace shade", type: "Shade", room: "Terrace", status: "NOT RESPONDING" },
  { name: "Wall lights", type: "Switch", room: "Lounge", status: "NO ERRORS" },
];

export default function bridgeRoutes(routes: Routes, world: World) {
  routes.get("/v1/lutron/connecteddevices", (call) => {
    // The returned device is not used, since the list does not depend on it.
    reachableDevice(call, world, call.req.query("deviceId"));
    return ok(call, { data: connectedDevices });
  });
}
