/*
 * Works out which power units belong to a faceplate and serves its ports, its brightness and sound
 * settings and the state of the attached units. Attachment is not stored: it is derived on each
 * request from the devices at the location, so a port number is just a position in that list.
 * Settings are kept per faceplate, and a request that names an attached unit is led to them
 * through faceplateOf.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { devicesAt, isConnected, ownDevice, reachableDevice } from "../records";
import { type Device, stateById, type World } from "../world";
import { outletReadings } from "./outlets";
import { powerReadings } from "./powerReadings";

const PORT_COUNT = 2;

export const faceplateConfigOf = stateById(() => ({ fpBrightness: 61, fpSound: true }));

/** The first power units of its location, in the order of its ports. */
export function attachedUnits(world: World, { locationId }: Device) {
  // Filtering comes before the cut to PORT_COUNT, so other kinds of device take up no port. A
  // device without a location gets an empty list.
  const units = locationId ? devicesAt(world, locationId).filter(({ kind }) => kind === "pdu" || kind === "ups") : [];
  return units.slice(0, PORT_COUNT);
}

/** The device itself, or the faceplate that it is attached to. */
function faceplateOf(world: World, device: Device) {
  if (device.isFaceplate) return device;
  // The match is by object identity, so both lists must hold the same device objects. A third unit
  // at the location lies beyond the two ports and finds no faceplate.
  return devicesAt(world, device.locationId ?? "").find((other) => other.isFaceplate && attachedUnits(world, other).includes(device));
}

export default function faceplateRoutes(routes: Routes, world: World) {
  const askedDevice = (call: Call) => ownDevice(call, world, call.req.query("deviceId"));

  function configOf(device: Device) {
    const faceplate = faceplateOf(world, device);
    if (!faceplate) throw new Refusal(404, "The faceplate could not be found.");
    return faceplateConfigOf(world, faceplate.deviceId);
  }

  routes.get("/v1/voltaro/faceplate", (call) => {
    const device = askedDevice(call);
    // The answer names the other end of the link: the units for a faceplate, the faceplate for a
    // unit. If there is none, flat() turns the inner empty array into an empty list.
    const ends = device.isFaceplate ? attachedUnits(world, device) : [faceplateOf(world, device) ?? []].flat();
    return ok(call, { faceplate: ends.map(({ deviceId }, fpPort) => ({ deviceId, fpPort })) });
  });

  routes.get("/v1/voltaro/faceplateconfig", (call) => {
    const device = askedDevice(call);
    // The id is that of the device asked about, even when the settings come from its faceplate.
    return ok(call, { deviceId: device.deviceId, ...configOf(device) });
  });

  routes.put("/v1/voltaro/faceplateconfig", async (call) => {
    const { deviceId, ...fields } = await call.req.json();
    const config = configOf(reachableDevice(call, world, deviceId));
    const { fpBrightness } = fields;
    // Brightness is required in each save, also when just the sound changes. Both 0 and 100 are
    // allowed.
    if (!Number.isInteger(fpBrightness) || fpBrightness < 0 || fpBrightness > 100)
      throw new Refusal(400, "The brightness is out of range.");
    Object.assign(config, fields);
    return ok(call);
  });

  routes.get("/v1/voltaro/faceplateattached", (call) => {
    const attachedDevices = attachedUnits(world, reachableDevice(call, world, call.req.query("deviceId"))).map((unit, port) => {
      const { deviceId, name, connectionState, firmwareUpdateStatus } = unit;
      // Current and voltage go into the answer only while the unit is connected; otherwise both
      // keys are absent.
      const { currentValue, voltageValue } = powerReadings(world, unit);
      return {
        deviceId,
        name,
        port,
        connectionState,
        ocpStatus: outletReadings(world, unit).ocpTriggered.includes(true),
        firmwareUpdateStatus: firmwareUpdateStatus === "NONE" ? "COMPLETE" : firmwareUpdateStatus,
        ...(isConnected(unit) && { currentValue, voltageValue }),
      };
    });
    return ok(call, { attachedDevices });
  });
}
