/*
 * Lets an agent find devices that are claimed at other locations, or nowhere yet, and brings them
 * to the caller's company. A takeover starts a scan, its status is read until the scan is over,
 * and the finishing request names the locations to take from. The same finishing request serves
 * plain discovery, so `takeoverOf` remembers which of the two lists was read last. What was found
 * is worked out anew for each request and never stored, so it follows the devices as they move.
 */
import type { TakeoverStatus } from "~/agent/takeover/takeover.slice";
import { ok, Refusal, type Routes } from "../answers";
import { settleTakeover } from "../automation/requiredActions";
import { addDevice, deviceKinds } from "../deviceKinds";
import { transferDevice } from "../devices/deviceLifecycle";
import { locationActivityOf } from "../locations/locationHeader.routes";
import { devicesAt, ownLocation, reachableDevice } from "../records";
import { type Device, type Location, stateById, type User, type World } from "../world";

/** By location: the other locations whose devices its agent sees on its own network. */
const SIGHTINGS: Record<string, string[]> = { "seven-3": ["seven-4", "seven-5"], "wren-takeover": ["former-mill-house"] };

const SCAN_MS = 15_000;

/** By location: its connected devices that no other site's agent sees. */
const OUT_OF_SIGHT: Record<string, number> = { "seven-5": 20 };

/**
 * Sightings name locations, but just their devices of class "VELMORA" count. A location with none
 * of these is left out, as happens once they have all moved away.
 */
function foundLocations(world: World, hereId: string) {
  return (SIGHTINGS[hereId] ?? []).flatMap((locationId) => {
    const devices = devicesAt(world, locationId).filter((device) => device.class === "VELMORA");
    return devices.length > 0 ? [{ locationId, locationName: world.locations.get(locationId)?.name ?? "", devices }] : [];
  });
}

/**
 * The same request ends a takeover and adds discovered devices. Each is sent by what was read just before it: the takeover's status,
 * or the discovered devices.
 */
const takeoverOf = stateById(() => ({ isStatusReadLast: false }));

/** The location that ends a takeover comes to this customer whole. Otherwise the devices move here. */
function takeOver(world: World, found: { locationId: string; devices: Device[] }, isChoice: boolean, here: Location, user: User) {
  // In a takeover the location itself changes customer and all its devices change company,
  // whatever their class, staying where they are. Otherwise just the devices that were found move
  // to `here`, and the source location remains with its customer.
  const source = world.locations.get(found.locationId);
  if (source && isChoice) {
    source.customerId = here.customerId;
    for (const device of devicesAt(world, found.locationId)) device.companyId = user.companyId;
  } else {
    for (const device of found.devices) transferDevice(world, Object.assign(device, { companyId: user.companyId }), here, user);
  }
}

const NEWCOMERS = [
  { kind: "switch", deviceId: "seven-3-new-switch", macAddress: "02:5A:00:00:01:01", locationId: "seven-3" },
  { kind: "pdu", deviceId: "seven-3-new-pdu", macAddress: "02:5A:00:00:01:02", locationId: "seven-3" },
];

/** What an agent sees but may not claim by itself. */
function unclaimedAt(world: World, { locationId, disableAutoClaim }: Location) {
  // Newcomers show up just while auto-claim is off. Their fixed ids make them disappear from this
  // list once they have been added to the world.
  return NEWCOMERS.filter((device) => disableAutoClaim && device.locationId === locationId && !world.devices.has(device.deviceId));
}

export const hints = () => [
  "Devices claimed elsewhere are seen at <page>#/customers/seven/seven-3; with its auto-claim switched off, unclaimed ones too",
  "Another dealer's site can be taken over at <page>#/customers/wren/wren-takeover/categories/remote-management/pro-tools",
];

export const keptBy = "cloud";

export default function takeoverRoutes(routes: Routes, world: World) {
  routes.get("/v1/locations/:locationId/discovered-devices", (call) => {
    const here = ownLocation(call, world, call.req.param("locationId"));
    // Reading this list makes a following finish move single devices instead of whole locations.
    takeoverOf(world, here.locationId).isStatusReadLast = false;
    const claimed = foundLocations(world, here.locationId).flatMap(({ devices, ...source }) =>
      devices.map(({ model, macAddress }) => ({ model, macAddress, ...source })),
    );
    const unclaimed = unclaimedAt(world, here).map(({ kind, macAddress }) => ({ model: deviceKinds.get(kind)?.model, macAddress }));
    return ok(call, { items: [...claimed, ...unclaimed], claimedDevicesNumber: claimed.length, unclaimedDevicesNumber: unclaimed.length });
  });

  routes.put("/v1/devices/takeover", async (call) => {
    const body = await call.req.json<{ deviceId: string; locationId: string }>();
    const { locationId } = ownLocation(call, world, body.locationId);
    if (reachableDevice(call, world, body.deviceId).locationId !== locationId) throw new Refusal(400, "The device is at another location.");
    const activity = locationActivityOf(world, locationId);
    // Frequency changes start scans on the same activity, so a takeover has to wait for those too.
    // `isTakeoverRunning` is what tells the two kinds of scan apart.
    if (activity.isScanning) throw new Refusal(409, "A scan is running.");
    Object.assign(activity, { isScanning: true, isScanningComplete: false, isTakeoverRunning: true });
    world.clock.after(SCAN_MS, () => Object.assign(activity, { isScanning: false, isScanningComplete: true, isTakeoverRunning: false }));
    return ok(call);
  });

  routes.get("/v1/locations/takeoverstatus", (call) => {
    const { locationId } = ownLocation(call, world, call.req.query("locationId"));
    // A status read during the scan returns before the flag is set. It takes a reading of the
    // finished result to turn the next finish into a takeover of whole locations.
    if (locationActivityOf(world, locationId).isTakeoverRunning) return ok(call, { isRunning: true });
    takeoverOf(world, locationId).isStatusReadLast = true;
    // The count for a location may exceed its list: 3 devices found at "seven-5" are counted as
    // 23, because 20 more are out of the agent's sight. `deviceTotal` below adds up the lists, so
    // it takes 3.
    const locations = foundLocations(world, locationId).map(({ devices, ...source }) => ({
      ...source,
      location1pDeviceCount: devices.length + (OUT_OF_SIGHT[source.locationId] ?? 0),
      transferredDevices: devices.map(({ model, macAddress }) => ({ model, macAddress })),
    }));
    const deviceTotal = locations.reduce((total, found) => total + found.transferredDevices.length, 0);
    return ok(call, { isRunning: false, found: { locations, deviceTotal } } satisfies TakeoverStatus);
  });

  routes.put("/v1/locations/takeoverfinish", async (call) => {
    const body = await call.req.json<{ locationId: string; fromLocationIds: string[] }>();
    const { user } = call.var;
    const here = ownLocation(call, world, body.locationId);
    // The search is repeated here, so ids of locations that this agent does not see are dropped
    // instead of being taken over on the client's word.
    const chosen = foundLocations(world, here.locationId).filter((found) => body.fromLocationIds.includes(found.locationId));
    // A location names itself as the source of the devices that are claimed nowhere.
    const unclaimed = body.fromLocationIds.includes(here.locationId) ? unclaimedAt(world, here) : [];
    // An empty choice is valid: nothing moves, but the takeover is still settled below. Naming
    // locations of which none yields a device is refused.
    if (body.fromLocationIds.length > 0 && chosen.length + unclaimed.length === 0)
      throw new Refusal(400, "No devices of these locations were found here.");

    const { isStatusReadLast: isChoice } = takeoverOf(world, here.locationId);
    for (const found of chosen) takeOver(world, found, isChoice, here, user);
    // `kind` selects what to build, and the rest, with its fixed id and location, goes into the
    // new device together with the caller's company.
    for (const { kind, ...device } of unclaimed) addDevice(world, kind, { ...device, companyId: user.companyId });
    settleTakeover(world, here.locationId);
    return ok(call);
  });
}
