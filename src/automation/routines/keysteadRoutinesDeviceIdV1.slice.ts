import { api } from "~/services/api";
import { del, get, patch, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

export type Routine = { id: number; name: string; routineName: string; enabled: boolean };

type OnController = { deviceId: string };
type OneRoutine = OnController & { routineId: number };

const PATH = "v1/keystead/routines/{deviceId}";
// Every change of a routine is also an entry in the controller's history.
const tags = ["keysteadRoutinesDeviceIdV1", "keysteadDeviceIdHistoryV1"] as const;

export const keysteadRoutinesDeviceIdV1Api = api.enhanceEndpoints({ addTagTypes: tags }).injectEndpoints({
  endpoints: (build) => ({
    getKeysteadRoutinesDeviceIdV1: build.query<{ data: Routine[] }, OnController>({
      query: get(PATH),
      providesTags: ["keysteadRoutinesDeviceIdV1"],
    }),
    postKeysteadRoutinesDeviceIdV1: build.mutation<ServiceAnswer, OnController & Pick<Routine, "routineName">>({
      query: post(PATH),
      invalidatesTags: tags,
    }),
    patchKeysteadRoutinesDeviceIdV1: build.mutation<ServiceAnswer, OneRoutine & Partial<Pick<Routine, "name" | "enabled">>>({
      query: patch(PATH),
      invalidatesTags: tags,
    }),
    deleteKeysteadRoutinesDeviceIdV1: build.mutation<ServiceAnswer, OneRoutine>({ query: del(PATH), invalidatesTags: tags }),
  }),
});

export const { useGetKeysteadRoutinesDeviceIdV1Query } = keysteadRoutinesDeviceIdV1Api;
