import { api } from "~/services/api";
import { refreshLater } from "~/services/cachePatches";
import { get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { voltaroStatusV1Api } from "~/services/slices/voltaroStatusV1.slice";
import { storedRecord } from "~/services/storedRecord";
import type { OutletConfig, OutletOptions } from "./outlet";

/** `outlet` is the outlet's `number`. */
type OutletCommand = { deviceId: string; outlet: number };

export type OutletActionName = "outletOn" | "outletOff" | "outletReset";

const STATUS = "voltaroStatusV1";
const CONFIG = "voltaroAlloutletsconfigV1";

/** Most outlets are back from a reset by then; the poll finds the others. */
const RESET_RETURN_MS = 7000;

// A refusal may mean that the mode of the outlet has changed.
const staleAfterSwitching = (_answer: unknown, failure: unknown) => (failure ? ([STATUS, CONFIG] as const) : ([STATUS] as const));

const outletsApi = api.enhanceEndpoints({ addTagTypes: [STATUS, CONFIG] }).injectEndpoints({
  endpoints: (build) => ({
    getVoltaroAlloutletsconfigV1: build.query<{ outlets: OutletConfig[] }, { deviceId: string }>({
      query: get("v1/voltaro/alloutletsconfig"),
      providesTags: [CONFIG],
    }),
    putVoltaroAlloutletsconfigV1: build.mutation<ServiceAnswer, { deviceId: string; outlets: OutletOptions[] }>({
      query: put("v1/voltaro/alloutletsconfig"),
      invalidatesTags: [CONFIG],
    }),
    postVoltaroOutletonV1: build.mutation<ServiceAnswer, OutletCommand>({
      query: post("v1/voltaro/outleton"),
      invalidatesTags: staleAfterSwitching,
    }),
    postVoltaroOutletoffV1: build.mutation<ServiceAnswer, OutletCommand>({
      query: post("v1/voltaro/outletoff"),
      invalidatesTags: staleAfterSwitching,
    }),
    postVoltaroOutletresetV1: build.mutation<ServiceAnswer, OutletCommand>({
      query: post("v1/voltaro/outletreset"),
      invalidatesTags: [STATUS],
      onQueryStarted: (_command, mutation) => refreshLater(mutation, [STATUS], RESET_RETURN_MS),
    }),
    /** For the tile look, whose addresses come with its widget. */
    sendOutletCommand: build.mutation<ServiceAnswer, { action: OutletActionName; address: string; body: OutletCommand }>({
      query: ({ address, body }) => ({ url: address, method: "POST", body }),
      invalidatesTags: staleAfterSwitching,
      onQueryStarted({ action }, mutation) {
        if (action === "outletReset") refreshLater(mutation, [STATUS], RESET_RETURN_MS);
      },
    }),
    postVoltaroResetalloutletsV1: build.mutation<ServiceAnswer, { deviceId: string }>({
      query: post("v1/voltaro/resetalloutlets"),
      invalidatesTags: [STATUS],
      onQueryStarted: (_command, mutation) => refreshLater(mutation, [STATUS], RESET_RETURN_MS),
    }),
  }),
});

export const {
  useGetVoltaroAlloutletsconfigV1Query,
  usePutVoltaroAlloutletsconfigV1Mutation,
  usePostVoltaroOutletonV1Mutation,
  usePostVoltaroOutletoffV1Mutation,
  usePostVoltaroOutletresetV1Mutation,
  usePostVoltaroResetalloutletsV1Mutation,
  useSendOutletCommandMutation,
} = outletsApi;

export const storedOutletsConfig = (deviceId: string) => storedRecord(outletsApi.endpoints.getVoltaroAlloutletsconfigV1, { deviceId });

export const storedPowerStatus = (deviceId: string) => storedRecord(voltaroStatusV1Api.endpoints.getVoltaroStatusV1, { deviceId });
