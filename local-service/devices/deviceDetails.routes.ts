/*
 * Answers the details of one device by laying its record over defaults and then laying computed
 * values over the record. The other route marks a device as having activation users, and the mark
 * shows in later details because it is set on the device itself.
 */
import { ok, type Routes } from "../answers";
import { isConnected, isDegraded, ownDevice } from "../records";
import type { Device, World } from "../world";

/** What the service says of a device now. As the real one does, it stamps every answer anew. */
export function deviceDetails(world: World, device: Device) {
  // `kind` is kept out of the answer; the two blocks are taken out to be stamped below.
  const { kind: _kind, psuStatus, poeBudget, ...record } = device;
  const dateTime = world.clock.isoNow();
  const stamped = (block: unknown) => (block ? { ...block, dateTime } : undefined);
  // The order decides: what stands before `...record` is a default that the device may override,
  // such as `canReboot: false`, and what follows it replaces the record's own value.
  return {
    macAddresses: { [device.macAddress]: true },
    ipAddress: "203.0.113.24",
    roomId: "",
    notes: "",
    protocols: {},
    persistData: [],
    canReboot: true,
    canUnclaim: device.class !== "DISCOVERED",
    ...record,
    customerId: world.locations.get(device.locationId ?? "")?.customerId,
    connected: isConnected(device),
    isConnectionDegraded: isDegraded(device),
    lastSeenTime: isConnected(device) ? dateTime : device.lastSeenTime,
    psuStatus: stamped(psuStatus),
    poeBudget: stamped(poeBudget),
    dateTime,
  };
}

export const hints = () => [
  "One device of every kind: <page>#/customers/harbour/pier-7/device/<kind>-1, the kinds being the *.device.ts files of the local service",
];

export default function deviceDetailsRoutes(routes: Routes, world: World) {
  routes.get("/v1/devices/details", (call) => ok(call, deviceDetails(world, ownDevice(call, world, call.req.query("deviceId")))));

  routes.post("/v1/oculin/activationusers", async (call) => {
    ownDevice(call, world, (await call.req.json()).deviceId).hasActivationUsers = true;
    return ok(call);
  });
}
