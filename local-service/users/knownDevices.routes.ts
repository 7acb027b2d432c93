/*
 * Lets users list, rename and forget their own remembered devices. Each handler starts from the
 * map of the signed-in user, so an id that belongs to somebody else is simply not found and
 * answers 404.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { list } from "../lists";
import type { World } from "../world";
import { knownDevicesOf } from "./knownDevices";

export default function knownDeviceRoutes(routes: Routes, world: World) {
  const ownDevices = (call: Call) => knownDevicesOf(world, call.var.user.userId);

  /** Refuses before anything is changed when one of the ids is not the user's. */
  function devicesNamed(call: Call, ids: unknown) {
    if (!Array.isArray(ids)) throw new Refusal(400, "A list of ids is required.");
    return ids.map((id) => {
      const device = ownDevices(call).get(id);
      if (!device) throw new Refusal(404, "This device is not known.");
      return device;
    });
  }

  routes.get("/v1/knowndevices", (call) => {
    // A missing `parentUser` is refused as well.
    if (call.req.query("parentUser") !== call.var.user.userId) throw new Refusal(403, "Only your own devices can be listed.");
    const withoutTokens = [...ownDevices(call).values()].map(({ deviceToken, ...device }) => device);
    return list(call, withoutTokens);
  });

  routes.put("/v1/knowndevices", async (call) => {
    const { ids, properties } = await call.req.json();
    if (typeof properties?.name !== "string" || !properties.name) throw new Refusal(400, "A name is required.");
    // These are the stored records themselves, so setting the name is enough to save it.
    for (const device of devicesNamed(call, ids)) device.name = properties.name;
    return ok(call);
  });

  routes.delete("/v1/knowndevices", async (call) => {
    const { ids } = await call.req.json();
    // All ids are looked up before the first delete, so an id given twice is found both times and
    // its second delete does nothing.
    for (const { knownDeviceId } of devicesNamed(call, ids)) ownDevices(call).delete(knownDeviceId);
    return ok(call);
  });
}
