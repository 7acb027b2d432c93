/*
 * Applies one action to many devices, with two ways of treating failure. Unclaiming handles each
 * id by itself and reports those that failed, while notifications, transfers and firmware updates
 * look up all devices before changing the first. The checks on the lists are made here; the
 * changes are left to deviceLifecycle and firmwareJobs.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { devicesAt, isConnected, ownDevice, ownLocation } from "../records";
import type { Device, World } from "../world";
import { setNotifications, transferDevice, unclaimDevice } from "./deviceLifecycle";
import { hasFirmwareJob, queueFirmwareJob } from "./firmwareJobs";

const FIRMWARE_UPDATES_MAX = 100;
const TRANSFERS_MAX = 50;
const UNDELETABLE_DEVICE_ID = "seven-7-2";

export const hints = () => ['A device that refuses to be deleted from the list: "Rack power 2" at <page>#/customers/seven/seven-7/devices'];

/**
 * Checks the list but not the ids in it, which stay unknown until ownDevice looks them up. A list
 * of exactly max passes: with 100, the 101st id causes the refusal.
 */
function checkedIds(ids: unknown, max = Number.POSITIVE_INFINITY): unknown[] {
  if (!Array.isArray(ids) || !ids.length) throw new Refusal(400, "Name at least one device.");
  if (ids.length > max) throw new Refusal(400, `At most ${max} devices can be taken at once.`);
  return ids;
}

/** A site that is given up moves whole, whatever it holds. */
function emptiesLocations(world: World, devices: Device[]) {
  const moved = new Set(devices);
  const sites = new Set(devices.map((device) => device.locationId));
  // A device without a location makes this false, as there is no site to give up. So does a site
  // with three devices of which only two are named.
  return [...sites].every((site) => site && devicesAt(world, site).every((device) => moved.has(device)));
}

export const keptBy = "cloud";

export default function deviceBulkActionRoutes(routes: Routes, world: World) {
  const ownDevices = (call: Call, ids: unknown, max?: number) => checkedIds(ids, max).map((id) => ownDevice(call, world, id));

  // Tells the client the same limit that the firmware route below enforces.
  routes.get("/v1/settings", (call) => ok(call, { firmwareUpdatesMax: FIRMWARE_UPDATES_MAX }));

  routes.put("/v2/devices/notifications", async (call) => {
    const { ids, enable } = await call.req.json();
    // A missing enable counts as false and turns notifications off.
    for (const device of ownDevices(call, ids)) setNotifications(world, device, Boolean(enable), call.var.user);
    return ok(call);
  });

  routes.post("/v2/devices/unclaim", async (call) => {
    // The lookup stands inside the try, so an id that is refused counts against itself and the
    // rest go on. A success returns an empty array, which flatMap drops, leaving only the
    // failures.
    const errors = checkedIds((await call.req.json()).ids).flatMap((deviceId) => {
      try {
        const device = ownDevice(call, world, deviceId);
        if (deviceId === UNDELETABLE_DEVICE_ID) throw new Refusal(409, `${device.name} is under a service contract and cannot be deleted.`);
        unclaimDevice(world, device);
        return [];
      } catch (refusal) {
        // Only refusals become entries in the answer; any other error is passed on and ends the
        // request.
        if (refusal instanceof Refusal) return { deviceId, errors: [refusal.message] };
        throw refusal;
      }
    });
    return ok(call, { numFailed: errors.length, errors });
  });

  routes.post("/v2/devices/transfer", async (call) => {
    const { deviceIds, locationId } = await call.req.json();
    const destination = locationId ? ownLocation(call, world, locationId) : undefined;
    const devices = ownDevices(call, deviceIds);
    // The limit of 50 and the ban on discovered devices apply only when some site is left with
    // devices. All 60 devices of one site may move together, but 60 out of 61 may not.
    if (!emptiesLocations(world, devices)) {
      checkedIds(deviceIds, TRANSFERS_MAX);
      const discovered = devices.find((device) => device.class === "DISCOVERED");
      if (discovered)
        throw new Refusal(400, "The devices were not transferred.", { internalError: `${discovered.name} is a discovered device.` });
    }
    for (const device of devices) transferDevice(world, device, destination, call.var.user);
    return ok(call);
  });

  routes.post("/v2/devices/firmwareupdate", async (call) => {
    const devices = ownDevices(call, (await call.req.json()).deviceIds, FIRMWARE_UPDATES_MAX);
    // All or none, since the answer can't tell which.
    const unready = devices.find((device) => !device.hasFirmwareUpdate || !isConnected(device) || hasFirmwareJob(device));
    // Thrown before the loop that queues, so one device that is offline, up to date or already has
    // a job holds back the whole list.
    if (unready) throw new Refusal(409, `${unready.name} cannot take an update now.`);
    for (const device of devices) queueFirmwareJob(world, device);
    return ok(call);
  });
}
