/*
 * Declares the requests for a controller's routines and adds them to the shared api, so that they
 * use its store and cache. Reads of the list and of one routine carry the routines tag, and each
 * mutation invalidates that tag together with the history tag. A write thus makes the mounted
 * queries with these tags read again, and callers need not refetch by hand. The generated hooks
 * are exported, most of them under shorter names.
 */
import { api } from "~/services/api";
import { del, get, patch, post } from "~/services/requests";
import { storedRecord } from "~/services/storedRecord";
import type { OneRoutine, Routine, RoutineCommand, RoutineGalleryItem } from "./routine";

type OnController = { deviceId: string };
type ChangeAnswer = { error?: unknown };
/**
 * Each level is optional, so a caller has to allow for an answer without a list and for an
 * installed routine without an id.
 */
type InstallAnswer = ChangeAnswer & { data?: { installed?: { routineId?: number }[] } };

const PATH = "v1/keystead/routines/{deviceId}";
// Every change of a routine is also an entry in the controller's history.
const tags = ["keysteadRoutinesDeviceIdV1", "keysteadDeviceIdHistoryV1"] as const;

/**
 * The gallery read carries no tag, so installing or changing a routine does not make it load
 * again.
 */
export const keysteadRoutinesDeviceIdV1Api = api.enhanceEndpoints({ addTagTypes: tags }).injectEndpoints({
  endpoints: (build) => ({
    getKeysteadRoutinesDeviceIdV1: build.query<{ data?: Routine[] }, OnController>({
      query: get(PATH),
      providesTags: ["keysteadRoutinesDeviceIdV1"],
    }),
    postKeysteadRoutinesDeviceIdV1: build.mutation<InstallAnswer, OnController & { routines: { fileName: string }[] }>({
      query: post(PATH),
      invalidatesTags: tags,
    }),
    patchKeysteadRoutinesDeviceIdV1: build.mutation<ChangeAnswer, OneRoutine & { enabled: boolean; name?: string }>({
      query: patch(PATH),
      invalidatesTags: tags,
    }),
    deleteKeysteadRoutinesDeviceIdV1: build.mutation<ChangeAnswer, OneRoutine>({ query: del(PATH), invalidatesTags: tags }),
    getKeysteadRoutinesDeviceIdRoutineIdV1: build.query<{ data: Routine }, OneRoutine>({
      query: get(`${PATH}/{routineId}`),
      providesTags: ["keysteadRoutinesDeviceIdV1"],
    }),
    postKeysteadRoutinesDeviceIdRoutineIdCommandV1: build.mutation<ChangeAnswer, RoutineCommand>({
      query: post(`${PATH}/{routineId}/command`),
      invalidatesTags: tags,
    }),
    getKeysteadRoutinesDeviceIdGalleryV1: build.query<{ data?: RoutineGalleryItem[] }, OnController>({ query: get(`${PATH}/gallery`) }),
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
} = keysteadRoutinesDeviceIdV1Api;

/**
 * Passes on just the two ids, so that further fields of a wider object given by a caller don't
 * become part of the query's argument.
 */
export const storedRoutine = ({ deviceId, routineId }: OneRoutine) =>
  storedRecord(keysteadRoutinesDeviceIdV1Api.endpoints.getKeysteadRoutinesDeviceIdRoutineIdV1, { deviceId, routineId });
