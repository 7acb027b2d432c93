/*
 * Offers reboots under the paths of several device families, all of which end in `restartDevice`
 * with the calling user. The routes differ in how they find the device: by its own id, by an
 * access point's MAC address, or through a hub.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { devicesAt, reachableDevice } from "../records";
import { resetToFactorySettings, type World } from "../world";
import { restartDevice } from "./deviceLifecycle";

export const keptBy = "cloud";

export default function deviceRebootRoutes(routes: Routes, world: World) {
  function restart(call: Call, deviceId: unknown, activity = "Device rebooted") {
    restartDevice(world, reachableDevice(call, world, deviceId), activity, call.var.user);
    return ok(call);
  }

  routes.on("POST", ["/v1/devices/reset", "/v1/lutron/rebootdevice", "/v1/castline/unit/reboot"], async (call) =>
    restart(call, (await call.req.json()).deviceId),
  );

  routes.post("/v1/devices/factoryreset", async (call) => {
    const { deviceId } = await call.req.json();
    // The restart comes first because it looks the device up; if that throws, the settings are
    // left untouched.
    const answer = restart(call, deviceId, "Reset to factory settings");
    resetToFactorySettings(world, deviceId);
    return answer;
  });

  routes.post("/v1/orb/reboot", async (call) => {
    const { deviceId, mac } = await call.req.json();
    const { locationId = "" } = reachableDevice(call, world, deviceId);
    // Searches only the controller's own location, so an access point elsewhere gives 404.
    const accessPoint = devicesAt(world, locationId).find(({ macAddress }) => macAddress === mac);
    if (!accessPoint) throw new Refusal(404, "The access point could not be found.");
    return restart(call, accessPoint.deviceId);
  });

  routes.post("/v1/hub/rebootdevice", async (call) => {
    const { hubDeviceId, targetDeviceId } = await call.req.json();
    // Called for its check alone: the hub has to be reachable before its target is restarted.
    reachableDevice(call, world, hubDeviceId);
    return restart(call, targetDeviceId);
  });
}
