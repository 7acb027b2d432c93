import { ok, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";

export const temperatureSensorsOf = stateById((deviceId) => ({
  uuid: `${deviceId}-sensors`,
  displayUnits: "F",
  sensor1: 274,
  sensor2: 215,
  nameSensor1: "Rack top",
  nameSensor2: "Room",
  sensor1Connected: true,
  sensor2Connected: true,
}));

export default function temperatureSensorRoutes(routes: Routes, world: World) {
  routes.get("/v1/voltaro/tempsensor", (call) =>
    ok(call, temperatureSensorsOf(world, reachableDevice(call, world, call.req.query("deviceId")).deviceId)),
  );
}
