/*
 * Answers requests about a controller as a whole: lists of receivers and transmitters, video
 * walls, the system record and the restart of all units. Lists are put together afresh from group
 * endpoints, their audio endpoint, their unit and its device. Reads find the controller by the
 * query, writes by the body; deleting a wall needs both to agree. Changes to walls are handed to
 * the functions of `walls`, after the system has been looked up here.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { type CastlineSystem, controlledSystem, type Endpoint, toldSystem } from "./CastlineSystem";
import { sourcesFor } from "./endpointRules";
import { addWall, changeWall, removeWall } from "./walls";

const REBOOT_ALL_MS = 10_000;

/**
 * Keyed by what `stateOf` returns; a state not listed gets no description.
 */
const stateDescriptions: Record<string, string> = {
  connected: "Working normally",
  disconnected: "Does not answer",
  unconnected: "Not seen since the controller started",
};

/**
 * Sorts the same state names into filter groups, so a new state needs a place here as well as a
 * description.
 */
const statusFilter = [
  { displayName: "All", displayGroup: ["*"] },
  { displayName: "Online", displayGroup: ["connected"] },
  { displayName: "Offline", displayGroup: ["disconnected", "unconnected"] },
];

/**
 * The part that receivers and transmitters have in common. The group's settings are spread first,
 * so the fields after them win over a setting of the same name.
 */
function listedGroup(system: CastlineSystem, { id, unitId, settings, associations }: Endpoint) {
  const unit = system.unit(unitId);
  const { model, deviceId } = system.deviceOf(unit);
  const state = system.stateOf(unit);
  // 0 says that the group has no video endpoint, and makes its type "Audio" below.
  const videoEndpointId = associations.video_rx ?? associations.video_tx ?? 0;
  const type = videoEndpointId ? "Video" : "Audio";
  return {
    endpointId: id,
    ...settings,
    type,
    videoEndpointId,
    model,
    state,
    description: stateDescriptions[state],
    deviceId,
    unit: unitId,
  };
}

function listedReceiver(system: CastlineSystem, group: Endpoint) {
  const { paired_tx, video_rx, audio_rx } = group.associations;
  // The group's position among its unit's receiver groups picks its zone type: with ["2p0",
  // "2p1"], the second group shows "2p1". `indexOf` compares objects, so `group` must be the
  // stored endpoint and not a copy. Units without zones show none.
  const unit = system.unit(group.unitId);
  return {
    ...listedGroup(system, group),
    pairedTx: paired_tx,
    supportedTx: sourcesFor(system, Boolean(video_rx)),
    zoneConfig: unit.settings.zoneconfig?.[system.endpointsOf(unit, "group_rx").indexOf(group)],
    volume: system.endpoint("audio_rx", audio_rx).settings.volume,
  };
}

function listedTransmitter(system: CastlineSystem, group: Endpoint) {
  // Rate, depth and source belong to the audio endpoint, not to the group. `source` is a list, of
  // which only the first entry is shown.
  const { analog_rate, analog_depth, supported_source, source } = system.endpoint("audio_tx", group.associations.audio_tx).settings;
  return {
    ...listedGroup(system, group),
    groupId: group.id,
    frequency: analog_rate,
    resolution: analog_depth,
    supportedSource: supported_source,
    source: source[0],
  };
}

export const hints = () => ["AV-over-IP systems: <page>#/customers/stadium/sports-bar/settings/castline, and /concourse/ with 100 units"];

export default function castlineSystemRoutes(routes: Routes, world: World) {
  const asked = (call: Call) => controlledSystem(call, world);

  routes.get("/v1/castline/receivers", (call) => {
    const system = asked(call);
    const receivers = system.all("group_rx").map((group) => listedReceiver(system, group));
    return ok(call, { receivers, metadata: { deviceStatus: { filter: statusFilter } } });
  });

  routes.get("/v1/castline/transmitters", (call) => {
    const system = asked(call);
    return ok(call, { transmitters: system.all("group_tx").map((group) => listedTransmitter(system, group)) });
  });

  routes.get("/v1/castline/vidwalldetails", (call) => {
    const system = asked(call);
    // Walls take only transmitters with video, hence the `true`. The spread adds the choices to a
    // copy, so they don't end up in the stored wall or in a backup.
    return ok(call, { vidWalls: system.config.walls.map((wall) => ({ ...wall, supportedTx: sourcesFor(system, true) })) });
  });

  routes.get("/v1/castline/vidwall", (call) => ok(call, asked(call).wall(call.req.query("vidwallId"))));

  routes.post("/v1/castline/vidwall", async (call) => {
    const { system, body } = await toldSystem(call, world);
    return ok(call, { id: addWall(system, body).id });
  });

  routes.put("/v1/castline/vidwall", async (call) => {
    const { system, body } = await toldSystem(call, world);
    // The lookup runs before the call, so an unknown wall is refused before anything changes.
    changeWall(system, system.wall(body.vidwallId), body);
    return ok(call);
  });

  routes.delete("/v1/castline/vidwall", async (call) => {
    const { system, body } = await toldSystem(call, world);
    const wall = system.wall(body.vidwallId);
    // Both lookups return the stored object itself, so they are equal only if controller and wall
    // are the same in query and body.
    if (asked(call).wall(call.req.query("vidwallId")) !== wall) throw new Refusal(400, "Query and body name different walls.");
    removeWall(system, wall);
    return ok(call);
  });

  routes.get("/v1/castline/system", (call) => ok(call, asked(call).config.system));

  routes.put("/v1/castline/system", async (call) => {
    const { system, body } = await toldSystem(call, world);
    const stored = system.config.system;
    // A field left out of the body keeps its stored value, and fields other than these two are
    // dropped.
    const { diag_mode = stored.diag_mode, legacy_api = stored.legacy_api } = body;
    if (!["cycle", "identify", "idle"].includes(diag_mode)) throw new Refusal(400, `There is no diagnostic mode ${diag_mode}.`);
    // Compares with the type of the stored value, a boolean from the factory on, so "true" as a
    // string is refused.
    if (typeof legacy_api !== typeof stored.legacy_api) throw new Refusal(400, "The legacy API can't be set to that.");
    system.config.system = { diag_mode, legacy_api };
    return ok(call);
  });

  routes.post("/v1/castline/system", async (call) => {
    const { system, body } = await toldSystem(call, world);
    if (body.action !== "reboot_all_units") throw new Refusal(400, `The controller does not know the action ${body.action}.`);
    // Units that are offline are passed over by `restartUnits` and stay offline.
    system.restartUnits(system.config.units, REBOOT_ALL_MS);
    return ok(call);
  });
}
