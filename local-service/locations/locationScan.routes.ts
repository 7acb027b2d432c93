/*
 * Simulates a network scan, which needs a connected agent at the location. The request only marks
 * the location's shared activity record as scanning and returns at once. A timer on the world's
 * clock later ends the scan and may add one discovered device.
 */
import { ok, Refusal, type Routes } from "../answers";
import { addDevice } from "../deviceKinds";
import { devicesAt, isAgent, isConnected, ownLocation } from "../records";
import type { World } from "../world";
import { locationActivityOf } from "./locationHeader.routes";

const SCAN_MS = 10_000;

export default function locationScanRoutes(routes: Routes, world: World) {
  routes.post("/v1/locations/scan", async (call) => {
    const { locationId } = ownLocation(call, world, (await call.req.json()).locationId);
    const agent = devicesAt(world, locationId).filter(isAgent).find(isConnected);
    if (!agent) throw new Refusal(503, "No Velmora Pro device is connected at this location.");
    const activity = locationActivityOf(world, locationId);
    // A second request during a scan is answered normally but starts no second timer.
    if (activity.isScanning) return ok(call);

    Object.assign(activity, { isScanning: true, isScanningComplete: false });
    world.clock.after(SCAN_MS, () => {
      // The agent is tested again when the timer fires. If it has lost its connection by then, the
      // scan ends incomplete and adds no device.
      Object.assign(activity, { isScanning: false, isScanningComplete: isConnected(agent) });
      // Every network holds one device that only a scan finds.
      const deviceId = `${locationId}-scanned`;
      // The id is fixed per location, "pier-7-scanned" for "pier-7", so a repeated scan adds no
      // duplicate.
      if (!activity.isScanningComplete || world.devices.has(deviceId)) return;
      const found = { name: "Label printer", model: "PW-210", hasNotificationsEnabled: false, firstSeenTime: world.clock.isoNow() };
      addDevice(world, "discovered", { deviceId, companyId: agent.companyId, locationId, parentHubDeviceId: agent.deviceId, ...found });
    });
    return ok(call);
  });
}
