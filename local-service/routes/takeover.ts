/*
 * Lets a location find devices that are registered at other locations and take them over. All
 * three routes check that the caller owns the location, and they share foundLocations, which reads
 * the current device records at each call. Finishing a takeover rewrites those records, so the
 * devices moved no longer show up as found.
 */
import type { TakeoverStatus } from "~/services/slices/locationsTakeoverstatusV1.slice";
import { ok, Refusal, type Routes } from "../answers";
import { devicesAt, ownLocation } from "../records";
import { stateById, type World } from "../world";
import { locationActivityOf } from "./locationHeader";

/** The ids of the other locations whose devices a location's agent sees on its own network. */
export const sightingsOf = stateById((locationId) => new Set(locationId === "seven-3" ? ["seven-4", "seven-5"] : []));

/**
 * A sighted location without a device of class VELMORA is dropped whole, so each entry has at
 * least one device. For seven-3 the candidates are seven-4 and seven-5; other locations sight
 * nothing.
 */
function foundLocations(world: World, hereId: string) {
  return [...sightingsOf(world, hereId)].flatMap((locationId) => {
    const devices = devicesAt(world, locationId).filter((device) => device.class === "VELMORA");
    return devices.length > 0 ? [{ locationId, locationName: world.locations.get(locationId)?.name ?? "", devices }] : [];
  });
}

export const hints = () => ["Devices claimed elsewhere are seen at <page>#/customers/seven/seven-3"];

export default function takeoverRoutes(routes: Routes, world: World) {
  routes.get("/v1/locations/:locationId/discovered-devices", (call) => {
    const { locationId } = ownLocation(call, world, call.req.param("locationId"));
    // Flattens the locations into one row per device, each row carrying the id and name of the
    // location it came from.
    const items = foundLocations(world, locationId).flatMap(({ devices, ...source }) =>
      devices.map(({ model, macAddress }) => ({ model, macAddress, ...source })),
    );
    return ok(call, { items, claimedDevicesNumber: items.length, unclaimedDevicesNumber: 0 });
  });

  routes.get("/v1/locations/takeoverstatus", (call) => {
    const { locationId } = ownLocation(call, world, call.req.query("locationId"));
    // While a takeover runs, the answer holds no findings and the search is skipped.
    if (locationActivityOf(world, locationId).isTakeoverRunning) return ok(call, { isRunning: true });
    const locations = foundLocations(world, locationId).map(({ devices, ...source }) => ({
      ...source,
      location1pDeviceCount: devices.length,
      transferredDevices: devices.map(({ model, macAddress }) => ({ model, macAddress })),
    }));
    const deviceTotal = locations.reduce((total, found) => total + found.location1pDeviceCount, 0);
    return ok(call, { isRunning: false, found: { locations, deviceTotal } } satisfies TakeoverStatus);
  });

  routes.put("/v1/locations/takeoverfinish", async (call) => {
    const body = await call.req.json<{ locationId: string; fromLocationIds: string[] }>();
    const { locationId } = ownLocation(call, world, body.locationId);
    // The request can only narrow what was found here. An id that was not found is ignored as long
    // as another one matches; if none does, the request is refused and nothing moves.
    const chosen = foundLocations(world, locationId).filter((found) => body.fromLocationIds.includes(found.locationId));
    if (chosen.length === 0) throw new Refusal(400, "No devices of these locations were found here.");
    // The company changes along with the location, because ownDevice compares the device's own
    // companyId. Without it the new owner would get 404 for a device at its own location. The list
    // is complete before the first device moves, so the moves cannot disturb it.
    for (const device of chosen.flatMap((found) => found.devices))
      Object.assign(device, { locationId, companyId: call.var.user.companyId });
    return ok(call);
  });
}
