/*
 * Serves the power settings of a switch's ports, made from sample readings per device id.
 */
import { ok, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";

const SAMPLE_WATTS = [6.4, 12.1, 4.2, 0, 8.3, 0, 0, 0];

/**
 * A model ending in -POE gets eight ports, numbered from 1, the first drawing 6.4 watts. Other
 * models and unknown devices get an empty list.
 */
export const poeSettingsOf = stateById((deviceId, world) =>
  (world.devices.get(deviceId)?.model.endsWith("-POE") ? SAMPLE_WATTS : []).map((powerConsumption, n) => {
    return { number: n + 1, maxPowerAllocation: "AUTO", poePriority: "LOW", powerConsumption };
  }),
);

export default function switchPoeRoutes(routes: Routes, world: World) {
  routes.get("/v1/switch/poesettings", (call) =>
    ok(call, { settings: poeSettingsOf(world, reachableDevice(call, world, call.req.query("deviceId")).deviceId) }),
  );
}
