/*
 * Keeps in memory what one AV-over-IP controller knows: its units, their endpoints, the video
 * walls and the system record. `castlineSystemOf` fetches the system of a controller and runs
 * `discover` each time, so the units follow the PROXY devices of the world without any notice of
 * change. Endpoints lie in one flat list and refer to each other by id: a group names its audio
 * and video endpoints in `associations`, and a receiver or wall names its transmitter in
 * `paired_tx`, where 0 means none. Routes come in through `controlledSystem` or `toldSystem`, and
 * a lookup that finds nothing ends the request with a `Refusal`.
 */
import type { CastlineSystemRecord } from "~/av/controller/castlineRecords";
import type { EndpointAssociations, EndpointKind } from "~/av/endpoints/castlineEndpoint";
import { type Call, Refusal } from "../answers";
import { newZoneSettings } from "../audio/amplifierZones";
import { isConnected, reachableDevice } from "../records";
import { type Device, stateById, type World } from "../world";
import { factoryEndpoint, type GroupPlan, groupPlans } from "./factoryEndpoints";

// biome-ignore lint/suspicious/noExplicitAny: the controller keeps settings of every shape, and checks them by their `supported_…`
export type Settings = Record<string, any>;

/**
 * `unitId` is the `id` of a `Unit`, not a device id. The ids in `associations` must be cleaned up
 * when their endpoint goes, which `removeEndpoints` does.
 */
export type Endpoint = {
  id: number;
  type: EndpointKind;
  unitId: number;
  label?: string;
  settings: Settings;
  associations: EndpointAssociations;
  status?: object;
};

/** Its name is its device's. */
export type Unit = { id: number; deviceId: string; settings: { led_brightness: number; zoneconfig?: string[] } };

/**
 * `group_rx` holds ids of receiver groups by position; 0 marks a place whose receiver was removed.
 */
export type Wall = {
  id: number;
  settings: { name: string; index: number; width: number; height: number };
  associations: { group_rx: (number | null)[]; paired_tx: number };
};

/** All that a backup holds. */
export type Configuration = { lastId: number; units: Unit[]; endpoints: Endpoint[]; walls: Wall[]; system: CastlineSystemRecord };

/**
 * A function, so that each system and each reset gets arrays of its own. The first id given out is
 * 101.
 */
const factoryConfiguration = (): Configuration => ({
  lastId: 100,
  units: [],
  endpoints: [],
  walls: [],
  system: { diag_mode: "idle", legacy_api: false },
});

/** What one AV-over-IP controller knows. Its units are the PROXY devices that name it as their parent. */
export class CastlineSystem {
  /**
   * Replaced as a whole by a reset or a restored backup, so a reference to it or to its lists must
   * not be kept between requests.
   */
  config = factoryConfiguration();
  credentials = { username: "admin", password: "" };
  /** "debug", "error" and unit ids. */
  clearedLogs = new Set<string | number>();

  constructor(
    readonly world: World,
    readonly controllerId: string,
  ) {}

  /** Takes up the units that have appeared and forgets those that have gone. */
  discover() {
    const devices = [...this.world.devices.values()].filter((one) => one.class === "PROXY" && one.parentHubDeviceId === this.controllerId);
    const isPresent = ({ deviceId }: Unit) => devices.some((device) => device.deviceId === deviceId);
    // Endpoints must go with their unit: `addUnit` can give the same unit id again, and leftovers
    // would then belong to the newcomer.
    for (const unit of this.config.units.filter((one) => !isPresent(one))) {
      this.removeEndpoints(this.endpointsOf(unit));
      this.config.units = this.config.units.filter((one) => one !== unit);
    }
    // Known devices are skipped, so repeated calls leave their settings alone.
    for (const device of devices) if (!this.unitOfDevice(device.deviceId)) this.addUnit(device);
    return this;
  }

  /**
   * Leaves no units; the next `discover` adds the present devices again with factory settings and
   * new endpoints.
   */
  resetToFactory() {
    this.config = factoryConfiguration();
    this.credentials = { username: "admin", password: "" };
  }

  /**
   * The counter is part of `config`, so after a restore the ids go on from the backup's `lastId`.
   */
  newId() {
    return ++this.config.lastId;
  }

  unitOfDevice(deviceId: string) {
    return this.config.units.find((unit) => unit.deviceId === deviceId);
  }

  unit(id: unknown) {
    return found("unit", this.config.units, id);
  }

  wall(id: unknown) {
    return found("video wall", this.config.walls, id);
  }

  endpoint(type: EndpointKind, id: unknown) {
    return found("endpoint", this.all(type), id);
  }

  all(type: EndpointKind) {
    return this.config.endpoints.filter((endpoint) => endpoint.type === type);
  }

  /**
   * Keeps the order of creation, on which `setZones` and the zone list of the receivers rely.
   */
  endpointsOf(unit: Unit, type?: EndpointKind) {
    return (type ? this.all(type) : this.config.endpoints).filter(({ unitId }) => unitId === unit.id);
  }

  /**
   * The cast holds after `discover`, which drops units whose device is gone.
   */
  deviceOf(unit: Unit) {
    return this.world.devices.get(unit.deviceId) as Device;
  }

  /** A device's `unitState` holds it in a state, such as "unconnected". */
  stateOf(unit: Unit) {
    const device = this.deviceOf(unit);
    return String(device.unitState ?? (isConnected(device) ? "connected" : "disconnected"));
  }

  /** The units go away and come back. */
  restartUnits(units: Unit[], ms: number) {
    // Only devices connected at this moment take part, so the timer doesn't bring back one that
    // was offline before.
    for (const device of units.map((unit) => this.deviceOf(unit)).filter(isConnected)) {
      device.connectionState = "STATE4";
      this.world.clock.after(ms, () => Object.assign(device, { connectionState: "STATE1" }));
    }
  }

  /** An amplifier gains and loses its zones at the end. */
  setZones(unit: Unit, zoneconfig: string[]) {
    // Going from two zones to one removes the second group and its `audio_rx`; going from two to
    // three adds "Zone 3". Zones that stay keep their ids and pairing.
    const zones = this.endpointsOf(unit, "group_rx");
    for (const zone of zones.slice(zoneconfig.length)) {
      this.removeEndpoints([zone, this.endpoint("audio_rx", zone.associations.audio_rx)]);
    }
    for (let n = zones.length; n < zoneconfig.length; n++) {
      this.addGroup(unit, { side: "rx", name: `Zone ${n + 1}`, families: ["audio"] });
      // `addGroup` has just appended the `audio_rx` of zone n, so it is found at position n. This
      // needs exactly one `audio_rx` for each receiver group of the unit.
      Object.assign(this.endpointsOf(unit, "audio_rx")[n].settings, newZoneSettings(zoneconfig[n]));
    }
    unit.settings.zoneconfig = zoneconfig;
  }

  /** Receivers and walls share their numbers. */
  nextIndex(side: "rx" | "tx") {
    const numbered = [...this.all(`group_${side}`), ...(side === "rx" ? this.config.walls : [])];
    // The 0 makes the first index 1. Gaps are not filled: after 1 and 4 comes 5.
    return Math.max(0, ...numbered.map(({ settings }) => settings.index)) + 1;
  }

  private addUnit(device: Device) {
    const unit: Unit = { id: (this.config.units.at(-1)?.id ?? 0) + 1, deviceId: device.deviceId, settings: { led_brightness: 50 } };
    this.config.units.push(unit);
    for (const plan of groupPlans(device)) this.addGroup(unit, plan);
    if (device.type === "AMPLIFIER") this.setZones(unit, (device.zoneconfig as string[] | undefined) ?? ["2p0", "2p1"]);
  }

  private addGroup(unit: Unit, { side, name, families }: GroupPlan) {
    // The group is made first, so its id precedes those of its members, which are then entered in
    // its `associations`.
    const group = this.addEndpoint(unit, `group_${side}`, {
      settings: { name, index: this.nextIndex(side) },
      associations: side === "rx" ? { paired_tx: 0 } : {},
    });
    for (const family of families) {
      const kind = `${family}_${side}` as const;
      group.associations[kind] = this.addEndpoint(unit, kind, factoryEndpoint(kind, this.deviceOf(unit))).id;
    }
  }

  private addEndpoint(unit: Unit, type: EndpointKind, record: Pick<Endpoint, "settings"> & Partial<Endpoint>) {
    // `record` comes last, so that its associations replace the empty ones.
    const endpoint: Endpoint = { id: this.newId(), type, unitId: unit.id, associations: {}, ...record };
    this.config.endpoints.push(endpoint);
    return endpoint;
  }

  private removeEndpoints(gone: Endpoint[]) {
    const isGone = (id?: number | null) => gone.some((endpoint) => endpoint.id === id);
    this.config.endpoints = this.config.endpoints.filter(({ id }) => !isGone(id));
    for (const { associations } of [...this.config.endpoints, ...this.config.walls]) {
      if (isGone(associations.paired_tx)) associations.paired_tx = 0;
    }
    // A removed receiver becomes 0 instead of being dropped, so that the others keep their
    // positions.
    for (const { associations } of this.config.walls) associations.group_rx = associations.group_rx.map((id) => (isGone(id) ? 0 : id));
  }
}

/**
 * Ids from a query are strings, so "101" finds 101. A missing id becomes NaN, which equals
 * nothing, and is refused as well.
 */
function found<Item extends { id: number }>(what: string, items: Item[], id: unknown): Item {
  const item = items.find((one) => one.id === Number(id));
  if (!item) throw new Refusal(404, `The ${what} could not be found.`);
  return item;
}

const systems = stateById((controllerId, world) => new CastlineSystem(world, controllerId));

export const castlineSystemOf = (world: World, controllerId: string) => systems(world, controllerId).discover();

/** The system of the controller that a request names. */
export function controlledSystem(call: Call, world: World, deviceId: unknown = call.req.query("deviceId")) {
  const controller = reachableDevice(call, world, deviceId);
  if (controller.type !== "CASTLINE") throw new Refusal(400, "The device is not an AV-over-IP controller.");
  return castlineSystemOf(world, controller.deviceId);
}

/** The same for a write, whose body must name the controller. */
export async function toldSystem(call: Call, world: World) {
  // Without the `?? ""`, a missing id would be undefined and bring in the default parameter, the
  // `deviceId` of the query.
  const body = await call.req.json();
  return { body, system: controlledSystem(call, world, body.deviceId ?? "") };
}
