/*
 * Serves the outlets of a power unit: reading and writing their settings, switching one, and
 * resetting one or all. The handlers resolve the unit through reachableDevice and then work on the
 * outlet objects in the world's state, so status readings follow at once. Whether an order is
 * allowed is asked of canSwitch and canReset before switchTo or resetOutlet acts.
 */
import type { OutletOptions } from "~/power/outlets/outlet";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import type { World } from "../world";
import { canReset, canSwitch, outletsOf, resetOutlet, switchTo } from "./outlets";

const barredByMode = () => new Refusal(409, "The outlet's mode does not allow this.", { code: 2004 });

export default function outletRoutes(routes: Routes, world: World) {
  const unitOutlets = (call: Call, deviceId: unknown) => outletsOf(world, reachableDevice(call, world, deviceId).deviceId);

  function findOutlet(call: Call, deviceId: unknown, number: unknown) {
    const outlet = unitOutlets(call, deviceId).find(({ config }) => config.number === number);
    if (!outlet) throw new Refusal(404, "The outlet could not be found.");
    return outlet;
  }

  routes.get("/v1/voltaro/alloutletsconfig", (call) =>
    ok(call, { outlets: unitOutlets(call, call.req.query("deviceId")).map(({ config }) => config) }),
  );

  routes.put("/v1/voltaro/alloutletsconfig", async (call) => {
    const { deviceId, outlets } = await call.req.json<{ deviceId: string; outlets: OutletOptions[] }>();
    for (const options of outlets) {
      const outlet = findOutlet(call, deviceId, options.number);
      Object.assign(outlet.config, options);
      // Turning it off through switchTo also cancels a pending return from a reset, which would
      // otherwise switch the disabled outlet on again.
      if (options.outletMethod === "DISABLED") switchTo(outlet, false);
    }
    return ok(call);
  });

  for (const direction of ["on", "off"]) {
    routes.post(`/v1/voltaro/outlet${direction}`, async (call) => {
      const { deviceId, outlet: number } = await call.req.json();
      const outlet = findOutlet(call, deviceId, number);
      // Both DISABLED and RESET_ONLY outlets end here, for switching on as well as off.
      if (!canSwitch(outlet)) throw barredByMode();
      switchTo(outlet, direction === "on");
      return ok(call);
    });
  }

  routes.post("/v1/voltaro/outletreset", async (call) => {
    const { deviceId, outlet: number } = await call.req.json();
    const outlet = findOutlet(call, deviceId, number);
    // An outlet in the middle of a reset is off until its delay ends, so a second reset is refused
    // too.
    if (!canReset(outlet)) throw new Refusal(409, "Only an outlet that is on can be reset.");
    resetOutlet(world, outlet);
    return ok(call);
  });

  routes.post("/v1/voltaro/resetalloutlets", async (call) => {
    const { deviceId } = await call.req.json();
    // Outlets that are off are left out, as a reset would end by turning them on. Each of the
    // others returns after its own powerOnDelay.
    for (const outlet of unitOutlets(call, deviceId).filter(canReset)) resetOutlet(world, outlet);
    return ok(call);
  });
}
