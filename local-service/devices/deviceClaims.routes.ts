/*
 * Lets a company add unclaimed sample devices to a customer's location or to its inventory, in up
 * to three steps. A find by MAC address answers with the ways of proof that the sample allows and,
 * where the sample has a timeout, opens an identification window. A confirm or identify call then
 * checks a service tag, a serial number or the simulated button press, and notes the device as
 * proven. A claim finally turns the sample into a device of the world and brings it online. Proofs
 * and windows are kept by company, so what one company has proven doesn't serve another.
 */
import type { ClaimInfo, FoundDevice } from "~/devices/claim/FoundDevice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { addDevice, deviceKinds } from "../deviceKinds";
import { locationActivityOf } from "../locations/locationHeader.routes";
import { isAgent, isAutomationController, ownLocation } from "../records";
import { type UnclaimedDevice, unclaimedDevicesOf } from "../seed/unclaimedDevices";
import { type Device, stateById, type World } from "../world";
import { recordActivity } from "./activities";

/** Somebody at the site presses the device's button this long after each find. */
const PRESS_MS = 20_000;
/**
 * How long a newly claimed device stays in STATE4 before it turns to STATE1.
 */
const BOOT_MS = 10_000;
/**
 * How long the first scan of a location runs after an agent has been claimed there.
 */
const FIRST_SCAN_MS = 30_000;

/**
 * One device of a claim request. `name` has to hold more than white space, and `forceClaim` counts
 * only where the sample's own methods include it.
 */
type Item = { deviceId: string; name: string; notes?: string; forceClaim?: boolean };

/** By company: the ids of the devices that it has proven, and the identification windows that it has opened. */
const proofsOf = stateById(() => ({ proven: new Set<string>(), windows: new Map<string, { attemptId: string; openedAt: number }>() }));

/**
 * The sample's fields come last, so they win over those of its kind.
 */
const recordOf = ({ kind, fields }: UnclaimedDevice) => ({ ...deviceKinds.get(kind), ...fields });

/**
 * Describes where an already claimed device is: with another company, in the asker's inventory or
 * at one of its customers. The company is compared first, so that a stranger's device yields fixed
 * texts and none of its id, name, address or location.
 */
function placeOf(world: World, device: Device, companyId: string): ClaimInfo {
  const { deviceId, name: deviceName, lanAddress, locationId } = device;
  if (device.companyId !== companyId) {
    return {
      type: "differentCustomerNoAccess",
      description: "This device is claimed by another company.",
      locationId: "unreachable",
      location: "Another company's location",
      canTransfer: false,
      canTransferDisabledDescription: "The other company has to release the device first.",
    };
  }
  const known = { deviceId, deviceName, lanAddress, canTransfer: true };
  const location = world.locations.get(locationId ?? "");
  if (!location) return { type: "inventory", description: "This device is in your inventory.", ...known };
  // `known` sets `canTransfer` to true, so the spread for a discovered device has to stay after it
  // to turn that to false. For other classes it spreads `false`, which adds nothing.
  return {
    type: "differentCustomerHasAccess",
    description: `This device is claimed at ${location.name}.`,
    ...known,
    customerId: location.customerId,
    customerName: world.customers.get(location.customerId)?.displayAs,
    locationId,
    location: location.name,
    ...(device.class === "DISCOVERED" && {
      canTransfer: false,
      canTransferDisabledDescription: "A discovered device stays with the agent that found it.",
    }),
  };
}

/**
 * Lists the addresses to try by hand: the unclaimed samples with the proofs they accept, then
 * claimed devices that lead to the different answers of `placeOf`. A sample without methods joins
 * to an empty text and so reads "no dealer mapping".
 */
export function hints(world: World) {
  const boxed = unclaimedDevicesOf(world).map((sample) => {
    const ways = {
      serviceTag: `service tag ${sample.serviceTag}`,
      serialNumber: `serial number ${sample.serialNumber}`,
      ktButtonPress: `ID button within ${sample.timeoutSeconds} s`,
      lutron: `bridge button within ${sample.timeoutSeconds} s`,
      forceClaim: "force claim",
    };
    const { brand, model } = recordOf(sample);
    return `${sample.macAddress}  ${brand} ${model}: ${sample.methods.map((method) => ways[method]).join(" or ") || "no dealer mapping"}`;
  });
  const claimed = Object.entries({
    "spare-switch": "in the inventory",
    "solo-switch": "at a customer's",
    "muted-printer": "at a customer's, not transferable",
    "foreign-switch": "at another company's",
  }).map(([deviceId, place]) => `${world.devices.get(deviceId)?.macAddress}  claimed already, ${place}`);
  return [
    `Devices to add at <page>#/customers/solo/solo-home/add-device (buttons are pressed for you after ${PRESS_MS / 1000} s):`,
    ...[...boxed, ...claimed].map((line) => `  ${line}`),
  ];
}

export const keptBy = "cloud";

export default function deviceClaimRoutes(routes: Routes, world: World) {
  const proofs = (call: Call) => proofsOf(world, call.var.user.companyId);

  // The steps after a find come through here too, so a device that was claimed in the meantime is
  // refused with 409 at whichever step follows. An id or address that no sample has gives 404.
  function boxedDevice(isWanted: (sample: UnclaimedDevice) => boolean): UnclaimedDevice {
    const sample = unclaimedDevicesOf(world).find(isWanted);
    if (!sample) throw new Refusal(404, "The device could not be found.");
    if (world.devices.has(sample.deviceId)) throw new Refusal(409, "The device is already claimed.");
    return sample;
  }

  const boxedAt = (macAddress: unknown) => boxedDevice((sample) => sample.macAddress === macAddress);

  /** A bridge's window is asked after without its id. */
  function isPressed(call: Call, sample: UnclaimedDevice, attemptId?: string) {
    const opened = proofs(call).windows.get(sample.deviceId);
    // Without a window the start counts as 0, which does no harm: `isMeant` is then undefined and
    // the next check refuses the call.
    const openMs = world.clock.now() - (opened?.openedAt ?? 0);
    // Other samples must name the attempt of the latest find, since a new find replaces the window
    // and its `attemptId`.
    const isMeant = opened && (sample.methods.includes("lutron") || opened.attemptId === attemptId);
    // The limit itself still counts as open: with a timeout of 60 s, 60,000 ms passes and 60,001
    // ms gives 410.
    if (!isMeant || openMs > (sample.timeoutSeconds ?? 0) * 1000) throw new Refusal(410, "The identification has expired.");
    // A poll after 19,999 ms still waits and one after 20,000 ms succeeds, so a sample's timeout
    // has to be at least 20 s for the press to be seen.
    return openMs >= PRESS_MS;
  }

  // Checks all items before it adds the first, so that one refused item leaves the whole request
  // without effect. Without a `locationId` the devices go to the inventory.
  function takeIn(call: Call, items: Item[], locationId?: string) {
    const { user } = call.var;
    const arrivals = items.map((item) => {
      const sample = boxedDevice(({ deviceId }) => deviceId === item.deviceId);
      // The inventory's request has no force flag.
      const isForced = sample.methods.includes("forceClaim") && (item.forceClaim || !locationId);
      if (!isForced && !proofs(call).proven.has(sample.deviceId)) throw new Refusal(403, "The device has not been verified.");
      if (!item.name?.trim()) throw new Refusal(400, "The device needs a name.");
      return { ...sample, name: item.name, notes: item.notes };
    });

    for (const { kind, deviceId, macAddress, serviceTag, serialNumber, fields, name, notes } of arrivals) {
      // A proof is used up by the claim. Should the device be released later, it has to be proven
      // again or claimed by force.
      proofs(call).proven.delete(deviceId);
      const label = { macAddress, serviceTag, serialNumber };
      const placement = { deviceId, companyId: user.companyId, locationId, name, notes, firstSeenTime: world.clock.isoNow() };
      // `placement` comes last, so that a sample's own fields can't replace the new owner,
      // location or name.
      const device = addDevice(world, kind, { ...fields, ...label, ...placement });
      recordActivity(world, device, "Device claimed", user);
      bringOnline(device);
    }
    return ok(call);
  }

  /** Agents and controllers talk to the service from the moment they have power; the others begin once they are claimed. */
  function bringOnline(device: Device) {
    if (isAgent(device) && device.locationId) {
      // `Object.assign` returns its target, so the timer below ends the scan on the same object
      // that is marked as scanning here.
      const activity = Object.assign(locationActivityOf(world, device.locationId), { isScanning: true, isScanningComplete: false });
      world.clock.after(FIRST_SCAN_MS, () => Object.assign(activity, { isScanning: false, isScanningComplete: true }));
    }
    // Both kinds keep the connection state that they were added with; only the others go through
    // STATE4 and the boot time.
    if (isAgent(device) || isAutomationController(device)) return;
    device.connectionState = "STATE4";
    world.clock.after(BOOT_MS, () => {
      device.connectionState = "STATE1";
      recordActivity(world, device, "Device connected");
    });
  }

  routes.get("/v1/devices/find", (call) => {
    const { macAddress, searchOrigin } = call.req.query();
    // Outside the inventory `searchOrigin` is a location id. The call is made for its check alone,
    // as the result isn't used.
    if (searchOrigin !== "INVENTORY") ownLocation(call, world, searchOrigin);

    // Looks through the devices of all companies, so that an address claimed elsewhere is answered
    // with its claim info too.
    const claimed = [...world.devices.values()].find((device) => device.macAddress === macAddress);
    if (claimed) {
      const { model, brand, type } = claimed;
      const body: FoundDevice = { macAddress, model, brand, type, claimInfo: [placeOf(world, claimed, call.var.user.companyId)] };
      throw new Refusal(409, "The device is already claimed.", { body });
    }

    const sample = boxedAt(macAddress);
    if (sample.needsDealerMapping)
      throw new Refusal(403, "The device can't be claimed.", { internalError: "dealer mapping does not exist" });
    const { deviceId, timeoutSeconds } = sample;
    const attemptId = world.newId("attempt");
    // A repeated find starts the wait for the button afresh. A sample without a timeout gets no
    // window and has to be proven by tag or number, or forced.
    if (timeoutSeconds) proofs(call).windows.set(deviceId, { attemptId, openedAt: world.clock.now() });
    // Holds an entry for each method, of which the answer takes those that the sample lists.
    // `{countdown}` is sent literally, since these are plain strings and not templates.
    const details = {
      serviceTag: { description: "Enter the service tag." },
      serialNumber: { description: "Enter the serial number." },
      ktButtonPress: { description: "Press the ID button within {countdown}.", timeoutSeconds, attemptId },
      lutron: { description: "Press the bridge's button within {countdown}.", timeoutSeconds },
      forceClaim: { description: "Claim the device without proof.", deviceId },
    };
    const { model, brand, type } = recordOf(sample);
    const claimInfo = sample.methods.map((method) => ({ type: method, ...details[method] }));
    return ok(call, { macAddress, model, brand, type, claimInfo } satisfies FoundDevice);
  });

  // READY proves nothing yet: the client still has to post the confirmation with the same
  // `attemptId`, while the window is open.
  routes.get("/v1/devices/confirm/status", (call) => {
    const { macAddress, attemptId } = call.req.query();
    return ok(call, { status: isPressed(call, boxedAt(macAddress), attemptId) ? "READY" : "WAITING" });
  });

  routes.post("/v1/devices/confirm", async (call) => {
    const body = await call.req.json<Record<string, string | undefined>>();
    const sample = boxedAt(body.macAddress);
    // The check of `methods` comes first because a field missing from both the request and the
    // sample would otherwise compare as equal. Only the input is put in upper case, so "ab12"
    // matches a sample's "AB12".
    const isRight = (field: "serviceTag" | "serialNumber") =>
      sample.methods.includes(field) && body[field]?.toUpperCase() === sample[field];
    // An `attemptId` decides alone; a tag or number sent along with it is not looked at.
    const isProven = body.attemptId ? isPressed(call, sample, body.attemptId) : isRight("serviceTag") || isRight("serialNumber");
    if (!isProven) throw new Refusal(400, "The device could not be verified.");
    proofs(call).proven.add(sample.deviceId);
    return ok(call, { deviceId: sample.deviceId });
  });

  routes.post("/v1/lutron/identify", async (call) => {
    const sample = boxedAt((await call.req.json()).macAddress);
    // Waiting is a normal answer without `data`, so that the client can go on polling. An expired
    // window still throws 410 from `isPressed`.
    if (!isPressed(call, sample)) return call.json({ message: { code: 200, description: "Waiting for the button" } });
    proofs(call).proven.add(sample.deviceId);
    return call.json({ data: { deviceId: sample.deviceId }, message: { code: 200, description: "Identification complete" } });
  });

  routes.post("/v1/devices/claim", async (call) => {
    const { locationId, items } = await call.req.json<{ locationId: string; items: Item[] }>();
    return takeIn(call, items, ownLocation(call, world, locationId).locationId);
  });

  // Passes no location, which lets a sample that allows a forced claim through without proof.
  routes.post("/v1/devices/inventory", async (call) => takeIn(call, (await call.req.json<{ items: Item[] }>()).items));
}
