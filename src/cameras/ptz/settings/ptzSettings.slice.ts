import { api } from "~/services/api";
import { del, get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { PtzGroupSlot, PtzHomePosition, PtzPatrol, PtzPreset, PtzTask, PtzTrace } from "./ptzRecords";

type Device = { deviceId: string };
type Preset = { presetId: number; presetName: string };
type Patrol = { patrolId: number };

const TAGS = ["ptzPresets", "ptzTraces", "ptzGroup", "ptzPatrols", "ptzTasks", "ptzTaskStatus", "ptzHome"] as const;
type Tag = (typeof TAGS)[number];

const ptzApi = api.enhanceEndpoints({ addTagTypes: [...TAGS] }).injectEndpoints({
  endpoints(build) {
    const read = <Answer>(path: string, tag: Tag) =>
      build.query<Answer, Device>({ query: get(`v1/oculin/ptz/${path}` as string), providesTags: [tag] });
    const write = <Fields = object>(method: typeof post, path: string, ...invalidatesTags: Tag[]) =>
      build.mutation<ServiceAnswer, Device & Fields>({ query: method(`v1/oculin/ptz/${path}` as string), invalidatesTags });

    // The camera takes what is deleted out of whatever holds it: a preset out of traces, a trace out of the group.
    return {
      getPtzPresets: read<{ presets?: PtzPreset[] }>("presets", "ptzPresets"),
      createPtzPreset: write<Preset>(post, "presets", "ptzPresets"),
      updatePtzPreset: write<Preset>(put, "presets", "ptzPresets"),
      deletePtzPreset: write<Preset & PtzPreset>(del, "presets", "ptzPresets", "ptzTraces", "ptzGroup"),
      runPtzPreset: write<Pick<Preset, "presetId">>(post, "presets/run"),
      savePtzPresetPosition: write<Pick<Preset, "presetId">>(post, "presets/position"),

      getPtzTraces: read<{ traces?: PtzTrace[] }>("traces", "ptzTraces"),
      createPtzTrace: write<Omit<PtzTrace, "traceId">>(post, "traces", "ptzTraces"),
      updatePtzTrace: write<PtzTrace>(put, "traces", "ptzTraces", "ptzGroup"),
      deletePtzTrace: write<Omit<PtzTrace, "presets">>(del, "traces", "ptzTraces", "ptzGroup"),
      runPtzTrace: write<Pick<PtzTrace, "traceId">>(post, "traces/run"),
      stopPtzTrace: write<Pick<PtzTrace, "traceId">>(post, "traces/stop"),

      getPtzGroup: read<{ groups?: PtzGroupSlot[] }>("group", "ptzGroup"),
      setPtzGroupSlot: write<PtzGroupSlot>(put, "group", "ptzGroup"),
      deletePtzGroup: write(del, "group", "ptzGroup"),
      runPtzGroup: write(post, "group/run"),
      stopPtzGroup: write(post, "group/stop"),

      getPtzPatrols: read<{ patrols?: PtzPatrol[] }>("patrols", "ptzPatrols"),
      startPtzPatrol: write<Patrol>(post, "patrols/start"),
      savePtzPatrol: write<Patrol>(post, "patrols/save", "ptzPatrols"),
      cancelPtzPatrol: write<Patrol>(post, "patrols/cancel"),
      runPtzPatrol: write<Patrol>(post, "patrols/run"),
      stopPtzPatrol: write<Patrol>(post, "patrols/stop"),
      deletePtzPatrol: write<PtzPatrol>(del, "patrols", "ptzPatrols"),

      getPtzTasks: read<{ tasks?: (PtzTask & { id: number })[] }>("tasks", "ptzTasks"),
      updatePtzTasks: write<{ tasks: PtzTask[] }>(put, "tasks", "ptzTasks"),
      deletePtzTasks: write(del, "tasks", "ptzTasks", "ptzTaskStatus"),
      getPtzTaskStatus: read<{ status?: boolean }>("tasks/status", "ptzTaskStatus"),
      setPtzTaskStatus: write<{ status: boolean }>(put, "tasks/status", "ptzTaskStatus"),

      getPtzHome: read<PtzHomePosition>("home", "ptzHome"),
      updatePtzHome: write<PtzHomePosition>(put, "home", "ptzHome"),
    };
  },
});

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

export const storedPtzTraces = (deviceId: string) => storedRecord(ptzApi.endpoints.getPtzTraces, { deviceId });
export const storedPtzTasks = (deviceId: string) => storedRecord(ptzApi.endpoints.getPtzTasks, { deviceId });
export const storedPtzHome = (deviceId: string) => storedRecord(ptzApi.endpoints.getPtzHome, { deviceId });
