/*
 * Defines the requests for the PTZ settings of a device and keeps the cached reads in step with
 * what is written. The reads are injected first, since the patches in the middle refer to their
 * endpoints, and the writes that use those patches are injected after. A write goes out, hands its
 * patches over to be applied on success, and invalidates the tags of the reads it touches. The
 * patches are marked as late because the camera may go on answering with its old state for a
 * while.
 */
import { api } from "~/services/api";
import { type CachePatch, patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { isSameData } from "~/services/isSameData";
import { del, get, getListUnder, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { withLists } from "~/services/withLists";
import type { ListedPtzTrace, PtzGroupSlot, PtzHomePosition, PtzPatrol, PtzPreset, PtzTask, PtzTrace } from "./ptzRecords";

type Device = { deviceId: string };
type Preset = { presetId: number; presetName: string };
type Patrol = { patrolId: number };

/**
 * Each read provides one of these tags. `as const` keeps the names literal, so a misspelt tag in a
 * write fails to compile.
 */
const TAGS = ["ptzPresets", "ptzTraces", "ptzGroup", "ptzPatrols", "ptzTasks", "ptzTaskStatus", "ptzHome"] as const;
type Tag = (typeof TAGS)[number];

const readApi = api.enhanceEndpoints({ addTagTypes: [...TAGS] }).injectEndpoints({
  endpoints(build) {
    const read = <Answer>(path: string, tag: Tag, ask = get) =>
      build.query<Answer, Device>({ query: ask(`v1/oculin/ptz/${path}` as string), providesTags: [tag] });

    return {
      getPtzPresets: read<{ presets: PtzPreset[] }>("presets", "ptzPresets", getListUnder("presets")),
      getPtzTraces: build.query<{ traces: ListedPtzTrace[] }, Device>({
        query: getListUnder("traces")("v1/oculin/ptz/traces"),
        // Each trace goes through `withLists` for its `presets`, which the patches below filter
        // and compare as an array.
        transformResponse: ({ traces }: { traces: ListedPtzTrace[] }) => ({ traces: traces.map((trace) => withLists(trace, "presets")) }),
        providesTags: ["ptzTraces"],
      }),
      getPtzGroup: read<{ groups: PtzGroupSlot[] }>("group", "ptzGroup", getListUnder("groups")),
      getPtzPatrols: read<{ patrols: PtzPatrol[] }>("patrols", "ptzPatrols", getListUnder("patrols")),
      getPtzTasks: read<{ tasks: (PtzTask & { id: number })[] }>("tasks", "ptzTasks", getListUnder("tasks")),
      getPtzTaskStatus: read<{ status?: boolean }>("tasks/status", "ptzTaskStatus"),
      getPtzHome: read<PtzHomePosition>("home", "ptzHome"),
    };
  },
});
const { getPtzPresets, getPtzTraces, getPtzGroup, getPtzPatrols, getPtzTasks, getPtzTaskStatus, getPtzHome } = readApi.endpoints;

/**
 * Has the signature of `patchOne`, so a patch becomes late by changing only the name of the call.
 * Lists that need an `itemKey` call `reportedLate` themselves.
 */
const late: typeof patchOne = (read, argument, change) => reportedLate(patchOne(read, argument, change));

/**
 * `Number` lets an id that arrives as the text "3" match 3. An item without an id gives NaN, which
 * equals nothing, so it is always kept.
 */
const without = <Item>(items: Item[], key: keyof Item, id: number) => items.filter((item) => Number(item[key]) !== id);

/**
 * Traces are told apart by number and name together, because one that was just created has only
 * its name.
 */
const lateTraces = (deviceId: string, change: (list: { traces: ListedPtzTrace[] }) => void) =>
  reportedLate(patchOne(getPtzTraces, { deviceId }, change), { itemKey: ["traceId", "traceName"] });

/** The camera lists everything by its number. What it has yet to number stands last. */
const withItem = <Item>(items: Item[], key: keyof Item, item: Item) =>
  [...without(items, key, Number(item[key])), item].sort((a, b) => Number(a[key] ?? Infinity) - Number(b[key] ?? Infinity));

const presetSet = ({ deviceId, presetId, presetName }: Device & Preset) => [
  late(getPtzPresets, { deviceId }, (list) => {
    // `withItem` replaces or adds, so creating and updating share this patch. Renaming preset 2
    // among 1, 2 and 5 takes the old 2 out, appends the new one and sorts back to 1, 2, 5.
    list.presets = withItem(list.presets, "id", { id: presetId, presetName });
  }),
];

/** The camera takes what is deleted out of whatever holds it. */
const presetDeleted = ({ deviceId, presetId }: Device & Preset) => [
  late(getPtzPresets, { deviceId }, (list) => {
    list.presets = without(list.presets, "id", presetId);
  }),
  lateTraces(deviceId, (list) => {
    const traces = list.traces.map((trace) => ({ ...trace, presets: without(trace.presets, "presetId", presetId) }));
    // A trace left without steps goes too. If preset 3 is deleted, a trace of 3 and 5 keeps 5,
    // while a trace of 3 alone disappears.
    list.traces = traces.filter(({ presets }) => presets.length > 0);
  }),
];

/**
 * Compares name and steps only, since the new trace has no number yet while the stored one may
 * already have it.
 */
const holdsTrace = (traces: ListedPtzTrace[], { traceName, presets }: ListedPtzTrace) =>
  traces.some((stored) => isSameData([stored.traceName, stored.presets], [traceName, presets]));

const traceCreated = ({ deviceId, ...trace }: Device & Omit<PtzTrace, "traceId">) => [
  lateTraces(deviceId, (list) => {
    // The first answer after the write may bring it already.
    if (holdsTrace(list.traces, trace)) return;
    // The trace goes in without a `traceId` and stands last until the camera reports its number.
    list.traces = [...list.traces, trace];
  }),
];

const traceChanged = ({ deviceId, ...trace }: Device & PtzTrace) => [
  lateTraces(deviceId, (list) => {
    // A group slot holds a copy of the trace's name, so the patch after this one carries a new
    // name into every slot with that number.
    list.traces = withItem(list.traces, "traceId", trace);
  }),
  late(getPtzGroup, { deviceId }, ({ groups }) => {
    for (const slot of groups) if (Number(slot.traceId) === trace.traceId) slot.traceName = trace.traceName;
  }),
];

const traceDeleted = ({ deviceId, traceId }: Device & Pick<PtzTrace, "traceId">) => [
  lateTraces(deviceId, (list) => {
    list.traces = without(list.traces, "traceId", traceId);
  }),
  late(getPtzGroup, { deviceId }, (list) => {
    // Filters by `traceId` and not by `index`, so a trace that stands in several slots leaves all
    // of them.
    list.groups = without(list.groups, "traceId", traceId);
  }),
];

const slotSet = ({ deviceId, ...slot }: Device & PtzGroupSlot) => [
  late(getPtzGroup, { deviceId }, (list) => {
    // The cached list leaves out cleared slots. Writing `traceId` 0 to slot 4 removes the entry
    // with `index` 4, and any other number replaces or adds it.
    list.groups = slot.traceId ? withItem(list.groups, "index", slot) : without(list.groups, "index", slot.index);
  }),
];

const patrolSaved = ({ deviceId, patrolId }: Device & Patrol) => [
  late(getPtzPatrols, { deviceId }, (list) => {
    // Saving sends only the number, so the name is made up here, as "PATROL 2" for slot 2. The row
    // menu looks for "PATROL" in it to tell a recorded slot.
    list.patrols = withItem(list.patrols, "patrolId", { patrolId, patrolName: `PATROL ${patrolId}` });
  }),
];

function tasksSet({ deviceId, tasks }: Device & { tasks: PtzTask[] }) {
  const replace = patchOne(getPtzTasks, { deviceId }, (list) => {
    // Rows are numbered from 1 in the order sent. The spread comes after, so an `id` inside a task
    // would win; the form strips it before saving.
    list.tasks = tasks.map((task, index) => ({ id: index + 1, ...task }));
  });
  // Their ids only count the rows.
  return [reportedLate(replace, { itemKey: ["startTime endTime ptzFunction ptzFunctionId"] })];
}

const taskStatusSet = ({ deviceId, status }: Device & { status: boolean }) => [
  late(getPtzTaskStatus, { deviceId }, (answer) => {
    answer.status = status;
  }),
];

/**
 * Merges only the fields that were sent, so writing `run` alone leaves the cached location, number
 * and wait time as they are.
 */
const homeSet = ({ deviceId, ...home }: Device & PtzHomePosition) => [
  late(getPtzHome, { deviceId }, (answer) => Object.assign(answer, home)),
];

const ptzApi = readApi.injectEndpoints({
  endpoints(build) {
    // Commands move the camera or control a recording and change none of the reads, so they carry
    // neither patches nor tags.
    const command = <Fields = object>(path: string) =>
      build.mutation<ServiceAnswer, Device & Fields>({ query: post(`v1/oculin/ptz/${path}` as string) });
    /** `patches` make of each read what the camera will answer once it has caught up. */
    const write = <Fields = object>(
      method: typeof post,
      path: string,
      patches: (fields: Device & Fields) => CachePatch[],
      ...invalidatesTags: Tag[]
    ) =>
      build.mutation<ServiceAnswer, Device & Fields>({
        query: method(`v1/oculin/ptz/${path}` as string),
        invalidatesTags,
        // The patches are built from the fields of this one call when it starts, and
        // `patchOnSuccess` receives them along with the mutation.
        onQueryStarted: (fields, mutation) => patchOnSuccess(mutation, ...patches(fields)),
      });

    // The names that end each `write` are the reads to fetch again. Deleting a preset reaches
    // furthest, to the traces that contain it and to the group that holds traces.
    return {
      createPtzPreset: write<Preset>(post, "presets", presetSet, "ptzPresets"),
      updatePtzPreset: write<Preset>(put, "presets", presetSet, "ptzPresets"),
      deletePtzPreset: write<Preset & PtzPreset>(del, "presets", presetDeleted, "ptzPresets", "ptzTraces", "ptzGroup"),
      runPtzPreset: command<Pick<Preset, "presetId">>("presets/run"),
      savePtzPresetPosition: command<Pick<Preset, "presetId">>("presets/position"),

      createPtzTrace: write<Omit<PtzTrace, "traceId">>(post, "traces", traceCreated, "ptzTraces"),
      updatePtzTrace: write<PtzTrace>(put, "traces", traceChanged, "ptzTraces", "ptzGroup"),
      deletePtzTrace: write<Omit<PtzTrace, "presets">>(del, "traces", traceDeleted, "ptzTraces", "ptzGroup"),
      runPtzTrace: command<Pick<PtzTrace, "traceId">>("traces/run"),
      stopPtzTrace: command<Pick<PtzTrace, "traceId">>("traces/stop"),

      setPtzGroupSlot: write<PtzGroupSlot>(put, "group", slotSet, "ptzGroup"),
      deletePtzGroup: write(
        del,
        "group",
        ({ deviceId }) => [
          late(getPtzGroup, { deviceId }, (list) => {
            // Deleting the group empties all slots at once, in contrast to `slotSet`, which
            // touches a single one.
            list.groups = [];
          }),
        ],
        "ptzGroup",
      ),
      runPtzGroup: command("group/run"),
      stopPtzGroup: command("group/stop"),

      startPtzPatrol: command<Patrol>("patrols/start"),
      savePtzPatrol: write<Patrol>(post, "patrols/save", patrolSaved, "ptzPatrols"),
      cancelPtzPatrol: command<Patrol>("patrols/cancel"),
      runPtzPatrol: command<Patrol>("patrols/run"),
      stopPtzPatrol: command<Patrol>("patrols/stop"),
      deletePtzPatrol: write<PtzPatrol>(
        del,
        "patrols",
        ({ deviceId, patrolId }) => [
          late(getPtzPatrols, { deviceId }, (list) => {
            list.patrols = without(list.patrols, "patrolId", patrolId);
          }),
        ],
        "ptzPatrols",
      ),

      updatePtzTasks: write<{ tasks: PtzTask[] }>(put, "tasks", tasksSet, "ptzTasks"),
      deletePtzTasks: write(
        del,
        "tasks",
        ({ deviceId }) => [...tasksSet({ deviceId, tasks: [] }), ...taskStatusSet({ deviceId, status: false })],
        "ptzTasks",
        "ptzTaskStatus",
      ),
      setPtzTaskStatus: write<{ status: boolean }>(put, "tasks/status", taskStatusSet, "ptzTaskStatus"),

      updatePtzHome: write<PtzHomePosition>(put, "home", homeSet, "ptzHome"),
    };
  },
});

/**
 * The query hooks come from here as well, because injecting returns the same API with the earlier
 * endpoints included.
 */
export const {
  useGetPtzPresetsQuery,
  useCreatePtzPresetMutation,
  useUpdatePtzPresetMutation,
  useDeletePtzPresetMutation,
  useRunPtzPresetMutation,
  useSavePtzPresetPositionMutation,
  useGetPtzTracesQuery,
  useCreatePtzTraceMutation,
  useUpdatePtzTraceMutation,
  useDeletePtzTraceMutation,
  useRunPtzTraceMutation,
  useStopPtzTraceMutation,
  useGetPtzGroupQuery,
  useSetPtzGroupSlotMutation,
  useDeletePtzGroupMutation,
  useRunPtzGroupMutation,
  useStopPtzGroupMutation,
  useGetPtzPatrolsQuery,
  useStartPtzPatrolMutation,
  useSavePtzPatrolMutation,
  useCancelPtzPatrolMutation,
  useRunPtzPatrolMutation,
  useStopPtzPatrolMutation,
  useDeletePtzPatrolMutation,
  useGetPtzTasksQuery,
  useUpdatePtzTasksMutation,
  useDeletePtzTasksMutation,
  useGetPtzTaskStatusQuery,
  useSetPtzTaskStatusMutation,
  useGetPtzHomeQuery,
  useUpdatePtzHomeMutation,
} = ptzApi;

/**
 * These take the bare device id and wrap it as `{ deviceId }`, the same argument that the hooks
 * and patches use. RTK Query keys its cache by that argument, so another shape would point to
 * another entry.
 */
export const storedPtzTraces = (deviceId: string) => storedRecord(getPtzTraces, { deviceId });
export const storedPtzTasks = (deviceId: string) => storedRecord(getPtzTasks, { deviceId });
export const storedPtzHome = (deviceId: string) => storedRecord(getPtzHome, { deviceId });
