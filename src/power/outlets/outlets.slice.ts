/*
 * Adds the outlet requests to the shared api and keeps the cached status and configuration in step
 * with them. A switching command patches the cached status once it has succeeded, while a reset
 * asks for another read some seconds later. Both also invalidate tags, so that the queries behind
 * them are read again. The two functions at the end give code outside React access to the stored
 * records.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, refreshLater, reportedLate } from "~/services/cachePatches";
import { getListUnder, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { powerUnitStatusApi } from "~/services/slices/powerUnitStatus.slice";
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

/**
 * Shows the switched state in the cached status without waiting for the unit to report it.
 */
const showSwitched = ({ deviceId, outlet }: OutletCommand, isOn: boolean) =>
  reportedLate(
    patchOne(powerUnitStatusApi.endpoints.getVoltaroStatusV1, { deviceId }, ({ outletStatus }) => {
      // Outlets count from 1 and the list from 0, so outlet 3 changes index 2. A record without
      // the list is left as it is.
      if (outletStatus) outletStatus[outlet - 1] = isOn;
    }),
  );

/**
 * The tag types have to be added first, because the injected endpoints may name only tags that the
 * api knows.
 */
const outletsApi = api.enhanceEndpoints({ addTagTypes: [STATUS, CONFIG] }).injectEndpoints({
  endpoints: (build) => ({
    getVoltaroAlloutletsconfigV1: build.query<{ outlets: OutletConfig[] }, { deviceId: string }>({
      query: getListUnder("outlets")("v1/voltaro/alloutletsconfig"),
      providesTags: [CONFIG],
    }),
    putVoltaroAlloutletsconfigV1: build.mutation<ServiceAnswer, { deviceId: string; outlets: OutletOptions[] }>({
      query: put("v1/voltaro/alloutletsconfig"),
      invalidatesTags: [CONFIG],
      // The body refers to outletsApi inside its own initializer. The written return type keeps
      // TypeScript from inferring that type in a circle.
      onQueryStarted({ deviceId, outlets: written }, mutation): void {
        // Merges the written options into the cached outlets by number and keeps fields that
        // weren't written, such as `amperage`. For an outlet that wasn't written, `find` gives
        // undefined, which Object.assign skips.
        const patch = patchOne(outletsApi.endpoints.getVoltaroAlloutletsconfigV1, { deviceId }, ({ outlets }) => {
          for (const outlet of outlets)
            Object.assign(
              outlet,
              written.find(({ number }) => number === outlet.number),
            );
        });
        // Applied only on success, so a refused change never appears in the cache.
        patchOnSuccess(mutation, reportedLate(patch));
      },
    }),
    postVoltaroOutletonV1: build.mutation<ServiceAnswer, OutletCommand>({
      query: post("v1/voltaro/outleton"),
      invalidatesTags: staleAfterSwitching,
      onQueryStarted: (command, mutation) => patchOnSuccess(mutation, showSwitched(command, true)),
    }),
    postVoltaroOutletoffV1: build.mutation<ServiceAnswer, OutletCommand>({
      query: post("v1/voltaro/outletoff"),
      invalidatesTags: staleAfterSwitching,
      onQueryStarted: (command, mutation) => patchOnSuccess(mutation, showSwitched(command, false)),
    }),
    postVoltaroOutletresetV1: build.mutation<ServiceAnswer, OutletCommand>({
      query: post("v1/voltaro/outletreset"),
      invalidatesTags: [STATUS],
      // Nothing is patched, as the outlet goes off and comes back by itself. The later read is
      // there to catch its return.
      onQueryStarted: (_command, mutation) => refreshLater(mutation, [STATUS], RESET_RETURN_MS),
    }),
    /** For the tile look, whose addresses come with its widget. */
    sendOutletCommand: build.mutation<ServiceAnswer, { action: OutletActionName; address: string; body: OutletCommand }>({
      // The address comes from the caller, while the body is the same as for the fixed paths
      // above.
      query: ({ address, body }) => ({ url: address, method: "POST", body }),
      invalidatesTags: staleAfterSwitching,
      // Mirrors the three separate commands: a reset is read again later, the other two patch the
      // status with on or off.
      onQueryStarted({ action, body }, mutation) {
        if (action === "outletReset") refreshLater(mutation, [STATUS], RESET_RETURN_MS);
        else patchOnSuccess(mutation, showSwitched(body, action === "outletOn"));
      },
    }),
    postVoltaroResetalloutletsV1: build.mutation<ServiceAnswer, { deviceId: string }>({
      query: post("v1/voltaro/resetalloutlets"),
      invalidatesTags: [STATUS],
      // One later read covers the whole unit; outlets with a longer delay show up in a following
      // poll.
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

/**
 * Gives the stored outlet configuration of one unit.
 */
export const storedOutletsConfig = (deviceId: string) => storedRecord(outletsApi.endpoints.getVoltaroAlloutletsconfigV1, { deviceId });

/**
 * Reads through the same status query that the patches above change, so a read after a command
 * replaces the patched values with reported ones.
 */
export const storedPowerStatus = (deviceId: string) => storedRecord(powerUnitStatusApi.endpoints.getVoltaroStatusV1, { deviceId });
