/*
 * Keeps the presets, traces, trace group, patrols, tasks and home position of a PTZ camera and
 * serves them under one path. Requests pass through `read` or `write`, which find the camera's
 * record and hand it to a small callback. Records refer to one another by number, so the callbacks
 * look those numbers up before storing them. Presets take their position from the simulated camera
 * head, and running a preset or trace moves that head.
 */
import {
  HOLD_TIMES,
  isNamedKind,
  MOST_TASKS,
  MOST_TRACE_STEPS,
  MOST_TRACES,
  PTZ_FUNCTION_KINDS,
  type PtzHomePosition,
  type PtzPatrol,
  type PtzTask,
  type PtzTrace,
} from "~/cameras/ptz/settings/ptzRecords";
import { ok, Refusal, type Routes } from "../answers";
import { stateById, type World } from "../world";
import { askedCamera, toldCamera } from "./cameraState";
import { between, checkAll, isSwitch, isText, listOf, oneOf, type Rule, shaped } from "./fieldRules";
import { HEAD, pointCamera, windowPosition } from "./ptz.routes";

/** The positions and programmes that a PTZ camera keeps. */
export const ptzOf = stateById(() => ({
  presets: [
    { id: 1, presetName: "Gate", posX: 2000, posY: 5500 },
    { id: 2, presetName: "Fuel dock", posX: 8000, posY: 6000 },
    { id: 70, presetName: "Overview", posX: 5000, posY: 5000 },
  ],
  traces: [
    { traceId: 1, traceName: "Rounds", presets: [1, 2].map((presetId) => ({ presetId, presetHoldTime: 10, presetSpeed: 4 })) },
  ] as PtzTrace[],
  /** The trace of each filled slot. */
  group: new Map<number, number>(),
  patrols: [] as PtzPatrol[],
  recordingSlot: undefined as number | undefined,
  tasks: [] as PtzTask[],
  isTaskActive: false,
  home: { location: "Preset", number: 70, run: false, waitTime: 30 } as PtzHomePosition,
}));
type Ptz = ReturnType<typeof ptzOf>;

/**
 * Turns a failed lookup into a 404. It also serves to insist that a list has a first entry, as for
 * the group and the tasks.
 */
function found<Item>(item: Item | undefined, kind: string) {
  if (!item) throw new Refusal(404, `The camera has no such ${kind}.`);
  return item;
}
const presetOf = (ptz: Ptz, id: unknown) =>
  found(
    ptz.presets.find((preset) => preset.id === id),
    "preset",
  );
const traceOf = (ptz: Ptz, id: unknown) =>
  found(
    ptz.traces.find((trace) => trace.traceId === id),
    "trace",
  );
const patrolOf = (ptz: Ptz, id: unknown) =>
  found(
    ptz.patrols.find((patrol) => patrol.patrolId === id),
    "patrol",
  );
/**
 * Indexed only after `isNamedKind` has accepted the kind. The lookups are called for their
 * refusal, and their result is dropped.
 */
const RECORD_OF = { Preset: presetOf, Trace: traceOf, Patrol: patrolOf };

const isName =
  (longest: number): Rule =>
  (name) =>
    typeof name === "string" && name.length > 0 && name.length <= longest;
/**
 * Hours and minutes may have one digit: 7:5 and 23:59 pass, 24:00 does not.
 */
const isTime: Rule = (time) => /^([01]?\d|2[0-3]):[0-5]?\d$/.test(String(time));
const PRESET_RULES = { presetId: between(1, 360), presetName: isName(12) };
const STEP = shaped({ presetId: between(1, 360), presetHoldTime: oneOf(HOLD_TIMES), presetSpeed: between(1, 8) });
const TRACE_RULES = { traceName: isName(10), presets: listOf(STEP, (length) => length >= 1 && length <= MOST_TRACE_STEPS) };
/**
 * An id of 0 passes here. For a named kind the record lookup that follows still has to find it.
 */
const TASK = shaped({ ptzFunction: oneOf(PTZ_FUNCTION_KINDS), ptzFunctionId: between(0, 360), startTime: isTime, endTime: isTime });

/**
 * Checks the shape first, then that the camera holds the preset of each step. It runs before a
 * trace is stored or changed, so a refusal leaves the traces alone.
 */
function checkTrace(ptz: Ptz, fields: Omit<PtzTrace, "traceId">) {
  for (const { presetId } of checkAll(fields, TRACE_RULES).presets) presetOf(ptz, presetId);
  return fields;
}

/**
 * Shared by cancel and save. Clearing the slot means that a second call with the same number gets
 * a 409.
 */
function endRecording(ptz: Ptz, patrolId: number) {
  if (ptz.recordingSlot !== patrolId) throw new Refusal(409, "That patrol is not being recorded.");
  ptz.recordingSlot = undefined;
}

export default function ptzSettingsRoutes(routes: Routes, world: World) {
  function read(path: string, answer: (ptz: Ptz) => object) {
    routes.get(`/v1/oculin/ptz/${path}`, (call) => ok(call, answer(ptzOf(world, askedCamera(call, world).device.deviceId))));
  }
  type Body = Awaited<ReturnType<typeof toldCamera>>["body"];
  // The result of `change` is neither awaited nor sent, so a change must finish synchronously and
  // refuse by throwing.
  function write(method: string, path: string, change: (ptz: Ptz, body: Body, deviceId: string) => unknown) {
    routes.on(method, `/v1/oculin/ptz/${path}`, async (call) => {
      const { device, body } = await toldCamera(call, world);
      change(ptzOf(world, device.deviceId), body, device.deviceId);
      return ok(call);
    });
  }
  // Leaves out `ptzId`, which would otherwise be copied into the presets.
  function position(deviceId: string) {
    const { posX, posY } = windowPosition(world, deviceId, HEAD);
    return { posX, posY };
  }

  read("presets", (ptz) => ({ presets: ptz.presets.map(({ id, presetName }) => ({ id, presetName })) }));
  write("POST", "presets", (ptz, body, deviceId) => {
    const { presetId: id, presetName } = checkAll(body, PRESET_RULES);
    // Saving under a number in use replaces that preset, and the sort keeps the list in order of
    // id. The position is where the head is at this moment, even in the middle of a move.
    ptz.presets = [...ptz.presets.filter((other) => other.id !== id), { id, presetName, ...position(deviceId) }].sort(
      (a, b) => a.id - b.id,
    );
  });
  // Renames without touching the position. The preset is looked up first, so an unknown number
  // gives 404 whatever the name is.
  write("PUT", "presets", (ptz, body) =>
    Object.assign(presetOf(ptz, body.presetId), { presetName: checkAll(body, PRESET_RULES).presetName }),
  );
  write("DELETE", "presets", (ptz, body) => {
    const preset = presetOf(ptz, body.presetId);
    ptz.presets = ptz.presets.filter((other) => other !== preset);
    // Steps that use the preset go with it, and a trace left without steps is removed below, since
    // a trace needs at least one. Deleting presets 1 and 2 therefore also removes the trace
    // "Rounds".
    for (const trace of ptz.traces) trace.presets = trace.presets.filter(({ presetId }) => presetId !== preset.id);
    ptz.traces = ptz.traces.filter((trace) => trace.presets.length > 0);
  });
  write("POST", "presets/run", (ptz, body, deviceId) => pointCamera(world, deviceId, presetOf(ptz, body.presetId)));
  write("POST", "presets/position", (ptz, body, deviceId) => Object.assign(presetOf(ptz, body.presetId), position(deviceId)));

  read("traces", ({ traces }) => ({ traces }));
  write("POST", "traces", (ptz, body) => {
    let traceId = 1;
    // Finds the lowest free number: with traces 1 and 3 held, it is 2.
    while (ptz.traces.some((trace) => trace.traceId === traceId)) traceId += 1;
    if (traceId > MOST_TRACES) throw new Refusal(409, "The camera holds eight traces at most.");
    // All lower numbers are taken, so index `traceId - 1` is the place that keeps the list in
    // order.
    ptz.traces.splice(traceId - 1, 0, { traceId, ...checkTrace(ptz, body) });
    // Deleting a trace leaves its number in the group. Without this step, a new trace that reuses
    // the number would turn up in the old slot.
    for (const [index, held] of ptz.group) if (held === traceId) ptz.group.delete(index);
  });
  write("PUT", "traces", (ptz, { traceId, ...fields }) => Object.assign(traceOf(ptz, traceId), checkTrace(ptz, fields)));
  // `traceOf` throws for an unknown trace, so `indexOf` cannot give -1 here, which would make
  // `splice` remove the last one.
  write("DELETE", "traces", (ptz, body) => ptz.traces.splice(ptz.traces.indexOf(traceOf(ptz, body.traceId)), 1));
  // Goes straight to the preset of the first step. The later steps and the hold times are not
  // played.
  write("POST", "traces/run", (ptz, body, deviceId) =>
    pointCamera(world, deviceId, presetOf(ptz, traceOf(ptz, body.traceId).presets[0]?.presetId)),
  );
  // Checks that the trace exists and changes nothing, as running one leaves nothing in progress.
  write("POST", "traces/stop", (ptz, body) => traceOf(ptz, body.traceId));

  // Lists the slots in order and passes over those whose trace is gone. If slot 2 holds trace 3
  // and that trace is deleted, the slot is left out of the answer although the map still has it.
  const slotsOf = (ptz: Ptz) =>
    [...ptz.group]
      .sort(([a], [b]) => a - b)
      .flatMap(([index, held]) =>
        ptz.traces.filter(({ traceId }) => traceId === held).map(({ traceId, traceName }) => ({ index, traceId, traceName })),
      );
  read("group", (ptz) => ({ groups: slotsOf(ptz) }));
  write("PUT", "group", (ptz, body) => {
    const { index, traceId } = checkAll(body, { index: between(1, 8), traceId: between(0, MOST_TRACES), traceName: isText });
    // Trace 0 stands for no trace and empties the slot.
    if (traceId === 0) ptz.group.delete(index);
    else ptz.group.set(index, traceOf(ptz, traceId).traceId);
  });
  write("DELETE", "group", (ptz) => ptz.group.clear());
  // Both actions need a slot with an existing trace, or they answer 404. Neither moves the camera.
  for (const action of ["run", "stop"]) write("POST", `group/${action}`, (ptz) => found(slotsOf(ptz)[0], "group"));

  read("patrols", ({ patrols }) => ({ patrols }));
  // Starting again replaces the slot being recorded, so the earlier patrol can no longer be saved.
  write("POST", "patrols/start", (ptz, body) =>
    Object.assign(ptz, { recordingSlot: checkAll(body, { patrolId: between(1, 4) }).patrolId }),
  );
  write("POST", "patrols/cancel", (ptz, { patrolId }) => endRecording(ptz, patrolId));
  write("POST", "patrols/save", (ptz, { patrolId }) => {
    // Must come first: it refuses a patrol that is not being recorded before the list changes.
    endRecording(ptz, patrolId);
    ptz.patrols = [...ptz.patrols.filter((other) => other.patrolId !== patrolId), { patrolId, patrolName: `PATROL ${patrolId}` }].sort(
      (a, b) => a.patrolId - b.patrolId,
    );
  });
  for (const action of ["run", "stop"]) write("POST", `patrols/${action}`, (ptz, body) => patrolOf(ptz, body.patrolId));
  write("DELETE", "patrols", (ptz, body) => ptz.patrols.splice(ptz.patrols.indexOf(patrolOf(ptz, body.patrolId)), 1));

  // The ids are places in the list, counted from 1, and are not stored.
  read("tasks", (ptz) => ({ tasks: ptz.tasks.map((task, index) => ({ id: index + 1, ...task })) }));
  write("PUT", "tasks", (ptz, body) => {
    const tasks: PtzTask[] = checkAll(body, { tasks: listOf(TASK, (length) => length >= 1 && length <= MOST_TASKS) }).tasks;
    // Named kinds must point to a held record. All tasks are checked before the list is replaced,
    // so one bad task keeps the old list.
    for (const { ptzFunction, ptzFunctionId } of tasks) if (isNamedKind(ptzFunction)) RECORD_OF[ptzFunction](ptz, ptzFunctionId);
    ptz.tasks = tasks;
  });
  // Switches the tasks off as well, since an empty list cannot be switched through the status
  // route.
  write("DELETE", "tasks", (ptz) => Object.assign(ptz, { tasks: [], isTaskActive: false }));
  read("tasks/status", (ptz) => ({ status: ptz.isTaskActive }));
  write("PUT", "tasks/status", (ptz, body) => {
    // Without a task the status cannot be set, neither on nor off.
    found(ptz.tasks[0], "task");
    ptz.isTaskActive = checkAll(body, { status: isSwitch }).status;
  });

  read("home", ({ home }) => home);
  // `number` is kept apart because its rule depends on the location: a named kind must find its
  // record, and for other kinds null is stored.
  write("PUT", "home", (ptz, { number, ...fields }) => {
    const { location }: PtzHomePosition = checkAll(fields, {
      location: oneOf(PTZ_FUNCTION_KINDS),
      run: isSwitch,
      // Zero is allowed beside the range, so 0 and 30 pass and 3 does not.
      waitTime: (seconds) => seconds === 0 || between(7, 180)(seconds),
    });
    if (isNamedKind(location)) RECORD_OF[location](ptz, number);
    ptz.home = { ...fields, number: isNamedKind(location) ? number : null };
  });
}
