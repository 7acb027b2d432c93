/*
 * Changes single devices for the caller: name and notes, notifications, location, unclaiming, and
 * the removal of discovered devices. Each route looks up what it works on through the records
 * helpers before it changes anything. Renames, notes and remote access are written to the activity
 * log here, while notifications and transfers hand the user on to deviceLifecycle.
 */
import { ok, Refusal, type Routes } from "../answers";
import { devicesAt, ownDevice, ownLocation, reachableDevice } from "../records";
import type { World } from "../world";
import { recordActivity } from "./activities";
import { setNotifications, transferDevice, unclaimDevice } from "./deviceLifecycle";

export const keptBy = "cloud";

export default function deviceChangeRoutes(routes: Routes, world: World) {
  routes.put("/v1/devices", async (call) => {
    const { deviceId, name, notes } = await call.req.json<{ deviceId: string; name?: string; notes?: string }>();
    const device = ownDevice(call, world, deviceId);
    // An undefined field was not sent and stays as it is, so name and notes can be changed
    // separately. A blank name is refused, and as this check comes first, the notes are then left
    // alone too.
    if (name !== undefined) {
      if (!name.trim()) throw new Refusal(400, "A device needs a name.");
      // Must come before the assignment, because the text still needs the old name.
      recordActivity(world, device, `Renamed from "${device.name}" to "${name}"`, call.var.user);
      device.name = name;
    }
    // Unlike the name, notes may be empty, which clears them.
    if (notes !== undefined) {
      recordActivity(world, device, "Notes updated", call.var.user);
      device.notes = notes;
    }
    return ok(call);
  });

  routes.put("/v1/devices/notifications", async (call) => {
    const { deviceId, enable } = await call.req.json();
    setNotifications(world, ownDevice(call, world, deviceId), Boolean(enable), call.var.user);
    return ok(call);
  });

  routes.post("/v1/devices/transfer", async (call) => {
    const { deviceId, locationId } = await call.req.json();
    // Without a locationId the destination is undefined. The location is looked up before the
    // transfer starts, so a refusal leaves the device where it is.
    const destination = locationId ? ownLocation(call, world, locationId) : undefined;
    transferDevice(world, ownDevice(call, world, deviceId), destination, call.var.user);
    return ok(call);
  });

  routes.post("/v1/devices/unclaim", async (call) => {
    unclaimDevice(world, ownDevice(call, world, (await call.req.json()).deviceId));
    return ok(call);
  });

  routes.post("/v1/hub/forgetdevice", async (call) => {
    const device = ownDevice(call, world, (await call.req.json()).deviceId);
    // The device is deleted straight from the world without passing through unclaimDevice, so
    // other classes are kept out.
    if (device.class !== "DISCOVERED") throw new Refusal(400, "Only a discovered device can be hidden.");
    world.devices.delete(device.deviceId);
    return ok(call);
  });

  routes.post("/v1/locations/forgetinactivedevices", async (call) => {
    const { locationId } = ownLocation(call, world, (await call.req.json()).locationId);
    for (const device of devicesAt(world, locationId)) {
      // Both conditions are needed: a discovered device in another state stays, and so does an
      // added device in STATE4.
      if (device.class === "DISCOVERED" && device.connectionState === "STATE4") world.devices.delete(device.deviceId);
    }
    return ok(call);
  });

  routes.post("/v1/lutron/remoteaccess", async (call) => {
    const bridge = reachableDevice(call, world, (await call.req.json()).deviceId);
    recordActivity(world, bridge, "Remote access code created", call.var.user);
    // The first eight characters of a UUID end before its first dash, so the code is eight hex
    // digits. It appears only in this answer; the activity records just that one was created.
    return ok(call, { data: { accessCode: crypto.randomUUID().slice(0, 8).toUpperCase() } });
  });
}
