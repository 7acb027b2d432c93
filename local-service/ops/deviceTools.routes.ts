/*
 * Gives staff tools to look up, remove, reconfigure and register devices, mostly by MAC address.
 * An address can belong to a claimed device in the world, to an unclaimed one, or to a deleted
 * record kept here, and findRecord brings all three into one shape. Removal turns either of the
 * first two into a deleted record, and registering the address again drops that record and adds an
 * unclaimed device. Several other tools do no more than note an activity on the device.
 */
import type { OpsDeviceRecord } from "~/ops/devices/opsDevices.slice";
import { macAddressRegex } from "~/ui/validators/patterns";
import { ok, Refusal, type Routes } from "../answers";
import { deviceKinds } from "../deviceKinds";
import { recordActivity } from "../devices/activities";
import { unclaimDevice } from "../devices/deviceLifecycle";
import { devicesAt, isAgent, isAutomationController, isConnected } from "../records";
import { unclaimedDevicesOf } from "../seed/unclaimedDevices";
import { demandTexts } from "../users/newUsers";
import { type Device, type World, worldState } from "../world";
import { requireStaff } from "./staff";

const deletedDevicesOf = worldState((): OpsDeviceRecord[] => []);

const notFound = () => new Refusal(404, "The device could not be found.");
/**
 * Only the searched address is put in upper case, so stored addresses must already be in upper
 * case to be found.
 */
const hasAddress = (macAddress: unknown) => (device: { macAddress: string }) => device.macAddress === String(macAddress).toUpperCase();

/**
 * Joins the device with its location, customer and company. Where a link leads nowhere, as for a
 * device without a location, the fields behind it stay undefined.
 */
function opsRecord(world: World, device: Device): OpsDeviceRecord {
  const { deviceId, macAddress, name, model, firmware, lastSeenTime, companyId } = device;
  const location = world.locations.get(device.locationId ?? "");
  return {
    _id: deviceId,
    macAddress,
    deviceName: name,
    model,
    firmware,
    connected: isConnected(device),
    lastConnected: lastSeenTime,
    deleted: false,
    dealerId: companyId,
    companyName: world.companies.get(companyId)?.name,
    customerId: location?.customerId,
    customerName: world.customers.get(location?.customerId ?? "")?.displayAs,
    locationId: location?.locationId,
    locationName: location?.name,
  };
}

export const hints = (world: World) => [
  `MAC addresses for the operations tools: ${["hub-1", "controller-1", "offline-switch"].map((id) => `${world.devices.get(id)?.macAddress} (${id})`).join(", ")}`,
];

export const keptBy = "cloud";

export default function deviceToolRoutes(routes: Routes, world: World) {
  const claimedAt = (macAddress: unknown) => [...world.devices.values()].find(hasAddress(macAddress));

  // Turns a failed lookup into a 404, so that callers can go on with a device that is certainly
  // there.
  function existing(device: Device | undefined) {
    if (!device) throw notFound();
    return device;
  }

  // Looks for a claimed device first, then a deleted record, then an unclaimed device. A deleted
  // record therefore hides an unclaimed device with the same address, and undefined means that the
  // address is unknown.
  function findRecord(macAddress: unknown): OpsDeviceRecord | undefined {
    const claimed = claimedAt(macAddress);
    if (claimed) return opsRecord(world, claimed);
    // New deletions are added at the end, so findLast gives the latest one.
    const deleted = deletedDevicesOf(world).findLast(hasAddress(macAddress));
    const boxed = unclaimedDevicesOf(world).find(hasAddress(macAddress));
    if (deleted || !boxed) return deleted;
    // A model given for this very device wins over the model of its kind.
    const model = boxed.fields?.model ?? deviceKinds.get(boxed.kind)?.model;
    return { _id: boxed.deviceId, macAddress: boxed.macAddress, model, connected: false, deleted: false };
  }

  routes.get("/v1/ops/devices", (call) => {
    requireStaff(call, "canSearchDealers", "canUpdateDeviceEnvironment", "canUseDeviceTypeFirmwareTool");
    const record = findRecord(call.req.query("macAddress"));
    if (!record) throw notFound();
    return ok(call, record);
  });

  routes.delete("/v1/ops/devices", async (call) => {
    requireStaff(call, "canRemoveDevice");
    const { macAddress } = await call.req.json();
    // Taken before anything is removed, so the deleted record still shows the dealer, customer and
    // location the device had.
    const record = findRecord(macAddress);
    // A deleted record counts as not found, so a second removal of the same device gets a 404.
    if (!record || record.deleted) throw notFound();
    const claimed = claimedAt(macAddress);
    if (claimed) unclaimDevice(world, claimed);
    // Searched after unclaimDevice, so an entry for this address is removed even if unclaiming has
    // just put it there. The check with some matters because findIndex gives -1 for no match, and
    // splice would then remove the last entry.
    const boxed = unclaimedDevicesOf(world);
    if (boxed.some(hasAddress(macAddress))) boxed.splice(boxed.findIndex(hasAddress(macAddress)), 1);
    deletedDevicesOf(world).push({ ...record, deleted: true });
    return ok(call);
  });

  routes.post("/v1/ops/cloudserver", async (call) => {
    requireStaff(call, "canUpdateDeviceEnvironment");
    const { deviceId, ...cloudServer } = await call.req.json();
    // cvmUrl is demanded when pkiEnable is set, and also when the field is merely present, so it
    // cannot be sent empty.
    demandTexts(cloudServer, ["url", "port", "connection", ...(cloudServer.pkiEnable || "cvmUrl" in cloudServer ? ["cvmUrl"] : [])]);
    // Object.assign changes the world's own device and returns it. The settings replace the former
    // cloudServer as a whole, so fields left out of the call are gone.
    const device = Object.assign(existing(world.devices.get(deviceId)), { cloudServer });
    recordActivity(world, device, `Cloud server changed to ${cloudServer.url}:${cloudServer.port}`, call.var.user);
    return ok(call);
  });

  routes.post("/v1/ops/cachebuster", async (call) => {
    requireStaff(call);
    const { locationId } = await call.req.json();
    if (!world.locations.has(locationId)) throw new Refusal(404, "The location could not be found.");
    for (const device of devicesAt(world, locationId)) recordActivity(world, device, "Cached settings discarded", call.var.user);
    return ok(call);
  });

  routes.get("/v1/ops/logs", (call) => {
    requireStaff(call);
    const { email, macAddress } = call.req.query();
    demandTexts({ email }, ["email"]);
    // The device is looked up while the message is being built, so an unknown address ends in a
    // 404 before anything is sent.
    world.send({ to: email, subject: `Logs of ${existing(claimedAt(macAddress)).macAddress}` });
    return ok(call);
  });

  routes.post("/v1/ops/appupdate", async (call) => {
    requireStaff(call, "canUseDeviceTypeFirmwareTool");
    const { deviceId, app } = await call.req.json();
    const device = existing(world.devices.get(deviceId));
    // Both conditions must hold: the app has this one name, and the device is an agent or an
    // automation controller.
    if (app !== "VelmoraPro" || !(isAgent(device) || isAutomationController(device)))
      throw new Refusal(400, `The device does not run ${app}.`);
    recordActivity(world, device, `Update of ${app} queued`, call.var.user);
    return ok(call);
  });

  routes.post("/v1/ops/revokecertificate", async (call) => {
    requireStaff(call, "canRevokePkiCertificate");
    const device = existing(claimedAt((await call.req.json()).macAddress));
    if (device.isCertificateRevoked) throw new Refusal(409, "The certificate has already been revoked.");
    device.isCertificateRevoked = true;
    recordActivity(world, device, "Certificate revoked", call.var.user);
    return ok(call);
  });

  // A model that no sample kind has behaves like a switch.
  routes.post("/v1/ops/devicerecord", async (call) => {
    requireStaff(call, "canPrepopulateCvm");
    const body = await call.req.json();
    demandTexts(body, ["macAddress", "serviceTag", "model"]);
    const { macAddress, serviceTag, model } = body;
    if (!macAddressRegex.test(macAddress)) throw new Refusal(400, "That is no MAC address.");
    // Claimed and unclaimed devices have deleted set to false and block the address. A deleted
    // record or an unknown address lets the call go on.
    if (findRecord(macAddress)?.deleted === false)
      throw new Refusal(409, "Conflict.", { internalError: "A device with this MAC address exists." });
    const deleted = deletedDevicesOf(world);
    // Drops the deleted records of this address, which would otherwise hide the new device from
    // findRecord. The array is refilled in place because it is the one the world keeps.
    deleted.splice(0, deleted.length, ...deleted.filter((record) => !hasAddress(macAddress)(record)));
    const [kind = "switch"] = [...deviceKinds].find(([, record]) => record.model === model) ?? [];
    const label = { macAddress: macAddress.toUpperCase(), serviceTag, serialNumber: serviceTag };
    // The requested model is kept in fields, where findRecord looks first, so it shows even when
    // the kind fell back to a switch.
    unclaimedDevicesOf(world).push({ ...label, deviceId: world.newId("device"), kind, methods: ["serviceTag"], fields: { model } });
    return ok(call);
  });
}
