/*
 * Answers requests about single units and their endpoints. `findUnit` turns a request into a
 * system and a unit, and the handlers then read or change these directly. Endpoint routes exist
 * once for each kind in `KINDS` and leave the checking of changes to `changeEndpoint`. Zone
 * changes pass `checkZones`, then rebuild the amplifier's endpoints, then restart the unit.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { createBlockPicture } from "../cameras/blockPicture";
import { locationActivityOf } from "../locations/locationHeader.routes";
import { ownDevice } from "../records";
import type { Device, World } from "../world";
import { type CastlineSystem, castlineSystemOf, controlledSystem, toldSystem, type Unit } from "./CastlineSystem";
import { changeEndpoint } from "./endpointRules";
import { FAMILIES } from "./factoryEndpoints";

const ZONE_CHANGE_MS = 5000;

/**
 * Each family once as receiver and once as transmitter. `as const` keeps the exact names, which
 * serve both as endpoint types and in the paths below.
 */
const KINDS = FAMILIES.flatMap((family) => [`${family}_rx`, `${family}_tx`] as const);

/**
 * How many amplifier channels a zone of each type takes up. A type must be listed here to be
 * accepted.
 */
const channelsByZoneType: Record<string, number | undefined> = {
  ...{ "1p0": 1, bridge1p0: 2, "1p1": 1, bridge1p1: 2 },
  ...{ "2p0": 2, bridge2p0: 4, "2p1": 2, "2p1sub": 3, "2p1bsub": 4, bridge2p1: 4 },
  ...{ "3p0": 3, "3p1": 3, "3p1sub": 4, "3p1bsub": 5, "5p1": 5, "5p1sub": 6, "5p1bsub": 7 },
};

function checkZones(amplifier: Device, zoneconfig: string[]) {
  // ["2p0", "2p1"] gives 2 + 2 = 4. One unknown type turns the whole sum into NaN.
  const channels = zoneconfig.reduce((sum, type) => sum + (channelsByZoneType[type] ?? Number.NaN), 0);
  // Must come before the comparison below, since NaN is never greater than a number and would pass
  // it.
  if (Number.isNaN(channels)) throw new Refusal(400, "The amplifier does not know this zone configuration.");
  if (channels > Number(amplifier.dorvikChannels ?? 0)) throw new Refusal(400, "The zones need more channels than the amplifier has.");
}

/** A unit is named by its own device id, or by its controller's and its unit id. */
export function findUnit(call: Call, world: World, { deviceId, unitId }: Record<string, unknown>) {
  const named = ownDevice(call, world, deviceId);
  const isUnit = named.class === "PROXY";
  const system = isUnit ? castlineSystemOf(world, named.parentHubDeviceId ?? "") : controlledSystem(call, world, named.deviceId);
  // For a PROXY, a `unitId` in the request is ignored. If the device has no unit, the id is
  // undefined and `unit` refuses it.
  return { system, unit: system.unit(isUnit ? system.unitOfDevice(named.deviceId)?.id : unitId) };
}

function unitRecord(system: CastlineSystem, unit: Unit) {
  const { deviceId, name, model, macAddress, firmware } = system.deviceOf(unit);
  const ids = (kind: (typeof KINDS)[number]) => system.endpointsOf(unit, kind).map(({ id }) => id);
  // The name is read from the device, because `unit.settings` doesn't hold it.
  return {
    id: unit.id,
    deviceId,
    unitDeviceId: deviceId,
    controllerDeviceId: system.controllerId,
    settings: { name, ...unit.settings },
    status: { model, mac: macAddress, unit_state: system.stateOf(unit), version: firmware },
    associations: Object.fromEntries(FAMILIES.map((family) => [family, { rx: ids(`${family}_rx`), tx: ids(`${family}_tx`) }])),
  };
}

function testPicture(caption: string) {
  // Vertical bars 20 columns wide, where the bits of the bar's number darken the three components.
  // Columns 0 to 19 are bar 0 with 200, 200, 200; column 25 lies in bar 1 and gives 200, 200, 30.
  // The pattern repeats after eight bars.
  const level = (column: number, bit: number) => (Math.floor(column / 20) & bit ? 30 : 200);
  const picture = createBlockPicture((column) => [level(column, 2), level(column, 4), level(column, 1)]);
  picture.write(caption, 0.05, 0.8);
  return { mime: "image/jpeg", data: picture.toJpeg().toString("base64") };
}

export default function castlineUnitRoutes(routes: Routes, world: World) {
  routes.get("/v1/castline/units", (call) => ok(call, { items: controlledSystem(call, world).config.units.map(({ id }) => id) }));

  routes.get("/v1/castline/unit", (call) => {
    const { system, unit } = findUnit(call, world, call.req.query());
    return ok(call, unitRecord(system, unit));
  });

  routes.put("/v1/castline/unit", async (call) => {
    const body = await call.req.json();
    const { system, unit } = findUnit(call, world, body);
    // These two are taken out because the name belongs to the device and the zones have endpoints
    // behind them; the rest goes straight into the unit's settings.
    const { name, zoneconfig, ...settings } = body.settings ?? {};
    if (zoneconfig) {
      // Throws before anything is touched, so a refused zone configuration leaves the unit as it
      // was.
      checkZones(system.deviceOf(unit), zoneconfig);
      system.setZones(unit, zoneconfig);
      system.restartUnits([unit], ZONE_CHANGE_MS);
    }
    if (name) system.deviceOf(unit).name = name;
    Object.assign(unit.settings, settings);
    return ok(call);
  });

  routes.delete("/v1/castline/unit", async (call) => {
    const { unit } = findUnit(call, world, call.req.query());
    if (findUnit(call, world, await call.req.json()).unit !== unit) throw new Refusal(400, "Query and body name different units.");
    // Deleting the device is enough: the next `discover` removes the unit, its endpoints and the
    // references to them.
    world.devices.delete(unit.deviceId);
    return ok(call);
  });

  for (const kind of KINDS) {
    routes.get(`/v1/castline/${kind}`, (call) => {
      const system = controlledSystem(call, world);
      // `unitId` is kept out of the answer and serves to find the unit, whose present state is
      // added to the stored status.
      const { unitId, status, ...endpoint } = system.endpoint(kind, call.req.query("endpointId"));
      return ok(call, { ...endpoint, status: { ...status, state: system.stateOf(system.unit(unitId)) } });
    });

    routes.put(`/v1/castline/${kind}`, async (call) => {
      const { system, body } = await toldSystem(call, world);
      changeEndpoint(system, system.endpoint(kind, body.endpointId), body.settings, body.associations);
      return ok(call);
    });
  }

  routes.get("/v1/castline/video_tx/preview", (call) => {
    const system = controlledSystem(call, world);
    const { name, locationId = "" } = system.deviceOf(system.unit(system.endpoint("video_tx", call.req.query("endpointId")).unitId));
    // Only an explicit `false` withholds the picture; a location that is unknown or lacks the flag
    // does not.
    const isWithheld = world.locations.get(locationId)?.canGrabSnapshots === false;
    if (isWithheld || locationActivityOf(world, locationId).surveillance.isHandoffComplete) {
      throw new Refusal(405, "You may not view snapshots at this location.");
    }
    return ok(call, { result: testPicture(name) });
  });
}
