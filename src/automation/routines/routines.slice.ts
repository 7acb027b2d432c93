/*
 * Defines the requests for a controller's routines, its gallery and its history, and keeps the
 * cached answers in step with changes. A routine may be cached twice, in the list and in its own
 * record, so updates and commands patch both once they succeed. Changes also invalidate the tags
 * of routines and history, which has those queries read again. The exported hooks serve
 * components, while storedRoutines and storedRoutine give access to the cached records outside of
 * rendering.
 */
import { api } from "~/services/api";
import { type CachePatch, patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { accepted, del, get, getList, patch, post } from "~/services/requests";
import type { ListQuery, PagedResult } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { controlsOf, type OneRoutine, type Routine, type RoutineCommand, type RoutineGalleryItem } from "./routine";

type OnController = { deviceId: string };
export type ControllerHistoryEntry = { key: number | string; eventTime: string; subcategory: string; description: string };

type ChangeAnswer = { error?: unknown } | null;
type InstallAnswer = { data?: { installed?: { routineId?: number }[] } } | null;

const PATH = "v1/keystead/routines/{deviceId}";
// Every change of a routine is also an entry in the controller's history.
const tags = ["keysteadRoutinesDeviceIdV1", "keysteadDeviceIdHistoryV1"] as const;

/**
 * An answer can arrive and still carry an error in its body, which counts as a refusal. An empty
 * answer (null) counts as accepted.
 */
const isAccepted = (answer: unknown) => !(answer as ChangeAnswer)?.error;

/** A routine stands in its controller's list, and with its settings in a record of its own. */
function changed({ deviceId, routineId }: OneRoutine, change: (routine: Routine) => void): CachePatch[] {
  // routinesApi is declared further down. That works because this runs when a mutation starts,
  // long after the module has loaded.
  const { getKeysteadRoutinesDeviceIdV1, getKeysteadRoutinesDeviceIdRoutineIdV1 } = routinesApi.endpoints;
  const inList = patchOne(getKeysteadRoutinesDeviceIdV1, { deviceId }, ({ data = [] }) => {
    // A list without data is taken as empty, so nothing is changed in it.
    for (const routine of data.filter(({ id }) => id === routineId)) change(routine);
  });
  const inRecord = patchOne(getKeysteadRoutinesDeviceIdRoutineIdV1, { deviceId, routineId }, ({ data }) => change(data));
  return [reportedLate(inList), reportedLate(inRecord)];
}

/**
 * Takes the routine out of the list only. Its own record isn't patched, and the page that shows it
 * skips that read while deleting.
 */
function deleted({ deviceId, routineId }: OneRoutine): CachePatch {
  const { getKeysteadRoutinesDeviceIdV1 } = routinesApi.endpoints;
  const remove = patchOne(getKeysteadRoutinesDeviceIdV1, { deviceId }, (answer) => {
    answer.data = answer.data?.filter(({ id }) => id !== routineId);
  });
  return reportedLate(remove);
}

/**
 * The tags are added before the endpoints that name them. They carry no ids, so a change to one
 * routine invalidates the lists and records of all controllers, not just its own.
 */
const routinesApi = api.enhanceEndpoints({ addTagTypes: tags }).injectEndpoints({
  endpoints: (build) => ({
    getKeysteadRoutinesDeviceIdV1: build.query<{ data?: Routine[] }, OnController>({
      query: get(PATH),
      providesTags: ["keysteadRoutinesDeviceIdV1"],
    }),
    postKeysteadRoutinesDeviceIdV1: build.mutation<InstallAnswer, OnController & { routines: { fileName: string }[] }>({
      query: accepted(post(PATH), isAccepted),
      invalidatesTags: tags,
    }),
    patchKeysteadRoutinesDeviceIdV1: build.mutation<ChangeAnswer, OneRoutine & { enabled: boolean; name?: string }>({
      query: accepted(patch(PATH), isAccepted),
      // The name is optional here: without one, the cached routine keeps its name and only its
      // state changes.
      onQueryStarted: ({ enabled, name, ...target }, mutation) =>
        patchOnSuccess(mutation, ...changed(target, (routine) => Object.assign(routine, { enabled, name: name ?? routine.name }))),
      invalidatesTags: tags,
    }),
    deleteKeysteadRoutinesDeviceIdV1: build.mutation<ChangeAnswer, OneRoutine>({
      query: accepted(del(PATH), isAccepted),
      onQueryStarted: (target, mutation) => patchOnSuccess(mutation, deleted(target)),
      invalidatesTags: tags,
    }),
    getKeysteadRoutinesDeviceIdRoutineIdV1: build.query<{ data: Routine }, OneRoutine>({
      query: get(`${PATH}/{routineId}`),
      providesTags: ["keysteadRoutinesDeviceIdV1"],
    }),
    postKeysteadRoutinesDeviceIdRoutineIdCommandV1: build.mutation<ChangeAnswer, RoutineCommand>({
      query: accepted(post(`${PATH}/{routineId}/command`), isAccepted),
      // What is left in target includes the command and its parameters, but changed() picks just
      // the two ids from it.
      onQueryStarted: ({ id, value, ...target }, mutation) =>
        patchOnSuccess(
          mutation,
          ...changed(target, (routine) => {
            // The patch also runs on the list, whose routines come without a configuration.
            // controlsOf then gives an empty array, and nothing is changed there.
            const control = controlsOf(routine).find((one) => one.id === id);
            // A button's value is what a click sends, not a state it holds, so it stays as it was
            // read.
            if (control && control.type !== "button") control.value = value;
          }),
        ),
      invalidatesTags: tags,
    }),
    getKeysteadRoutinesDeviceIdGalleryV1: build.query<{ data?: RoutineGalleryItem[] }, OnController>({ query: get(`${PATH}/gallery`) }),
    getKeysteadDeviceIdHistoryV1: build.query<PagedResult<ControllerHistoryEntry>, ListQuery & { deviceId: string }>({
      query: getList("v1/keystead/{deviceId}/history"),
      providesTags: ["keysteadDeviceIdHistoryV1"],
    }),
  }),
});

export const {
  useGetKeysteadRoutinesDeviceIdV1Query,
  usePostKeysteadRoutinesDeviceIdV1Mutation: useInstallRoutines,
  usePatchKeysteadRoutinesDeviceIdV1Mutation: useUpdateRoutine,
  useDeleteKeysteadRoutinesDeviceIdV1Mutation: useDeleteRoutine,
  useGetKeysteadRoutinesDeviceIdRoutineIdV1Query: useRoutine,
  usePostKeysteadRoutinesDeviceIdRoutineIdCommandV1Mutation: useSendRoutineCommand,
  useGetKeysteadRoutinesDeviceIdGalleryV1Query: useRoutinesGallery,
  useGetKeysteadDeviceIdHistoryV1Query,
} = routinesApi;

export const storedRoutines = (deviceId: string) => storedRecord(routinesApi.endpoints.getKeysteadRoutinesDeviceIdV1, { deviceId });

/**
 * The two ids are picked out because the arguments identify the cache entry. Any further property
 * passed along would point to a different entry than the one that useRoutine fills.
 */
export const storedRoutine = ({ deviceId, routineId }: OneRoutine) =>
  storedRecord(routinesApi.endpoints.getKeysteadRoutinesDeviceIdRoutineIdV1, { deviceId, routineId });
