/*
 * Reports and runs the join window in which waiting bulbs come onto the mesh. A scan starts two
 * timers, one for repeated admission and one that ends the window, and stores closeWindow on the
 * mesh, where the info route, the next scan and DELETE find it.
 */
import { ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { meshAt } from "./mesh";

const JOIN_INTERVAL_MS = 10_000;

export default function zigbeeRoutes(routes: Routes, world: World) {
  routes.get("/v1/zigbee/info", (call) => {
    const { controller, mesh } = meshAt(call, world, call.req.query("locationId"));
    const zservers = controller.hasSmartBulbSupport ? [{ deviceId: controller.deviceId, name: controller.name }] : [];
    return ok(call, { zigbee_info: { zservers, join_window_open: Boolean(mesh.closeWindow) } });
  });

  routes.post("/v1/zigbee/scan", async (call) => {
    const { locationId, zigbee_scanner_id, timeout } = await call.req.json();
    const { controller, mesh } = meshAt(call, world, locationId);
    // The negated comparison refuses a missing or NaN timeout as well as zero.
    if (zigbee_scanner_id !== controller.deviceId || !(timeout > 0)) throw new Refusal(400, "A scan needs a mesh and a time.");

    function admitNextBulb() {
      const bulb = mesh.bulbs.find(({ isOnMesh }) => !isOnMesh);
      if (bulb) bulb.isOnMesh = true;
      // Each pass replaces cancelJoin, so closeWindow stops the latest timer. A timeout of 25
      // admits bulbs at 10 and 20 seconds.
      cancelJoin = world.clock.after(JOIN_INTERVAL_MS, admitNextBulb);
    }
    function closeWindow() {
      cancelJoin();
      cancelEnd();
      mesh.closeWindow = undefined;
    }

    // An earlier window is closed first, or its timers would go on admitting bulbs and then clear
    // the new closeWindow.
    mesh.closeWindow?.();
    let cancelJoin = world.clock.after(JOIN_INTERVAL_MS, admitNextBulb);
    const cancelEnd = world.clock.after(timeout * 1000, closeWindow);
    mesh.closeWindow = closeWindow;
    return ok(call, { status: 0 });
  });

  routes.delete("/v1/zigbee/scan", async (call) => {
    meshAt(call, world, (await call.req.json()).locationId).mesh.closeWindow?.();
    return ok(call, { status: 0 });
  });
}
