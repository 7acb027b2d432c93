/*
 * Keeps a set of ports for each device and answers it while the device is reachable.
 */
import { ok, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";

/**
 * Made by a function, so that each device gets its own object.
 */
export const cameraPortsOf = stateById(() => ({
  httpPort: 80,
  httpsPort: 443,
  longPollingPort: 8080,
  netPort: 9008,
  rtspPort: 554,
  wsPort: 7681,
}));

export default function cameraPortRoutes(routes: Routes, world: World) {
  routes.get("/v1/oculin/portconfig", (call) =>
    ok(call, cameraPortsOf(world, reachableDevice(call, world, call.req.query("deviceId")).deviceId)),
  );
}
