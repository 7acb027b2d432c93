/*
 * Adds the reads and writes for the PTZ lock and the tracking settings to the shared api. Each
 * write also touches the cached read that shows its result: the lock and tracking writes go
 * through `mergeSettings` and invalidate their tag, while the home-position write patches the time
 * held with the lock. The stored records at the end wrap the two reads for callers that write
 * through them.
 */
import { api } from "~/services/api";
import { mergeSettings, patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { serviceNow } from "~/services/serviceClock";
import { storedRecord } from "~/services/storedRecord";

/** `ptzLock`: the home position is set, and the camera refuses to be moved. */
export type PtzLockState = { ptzLock?: boolean; smartTrackingHomePositionTime?: string };

/** The three times are seconds until the camera returns home. */
export type SmartTrackingSettings = {
  /**
   * The settings card offers "auto" and "manual", but the type admits other text.
   */
  smartTrackingMode?: string;
  returnToHome?: number;
  /**
   * Counted from when the target stops moving, whereas `returnToHome` counts from its loss and
   * `manualControlRTH` from the end of manual control.
   */
  motionlessDuration?: number;
  manualControlRTH?: number;
};

type Device = { deviceId: string };

const LOCK = "oculinPtzlockV1";
const TRACKING = "oculinSmarttrackingV1";

const trackingApi = api.enhanceEndpoints({ addTagTypes: [LOCK, TRACKING] }).injectEndpoints({
  endpoints: (build) => ({
    getOculinPtzlockV1: build.query<PtzLockState, Device>({ query: get("v1/oculin/ptzlock"), providesTags: [LOCK] }),
    putOculinPtzlockV1: build.mutation<ServiceAnswer, Device & { ptzLock: boolean }>({
      query: put("v1/oculin/ptzlock"),
      // `trackingApi` is used inside its own initialiser. The written `void` keeps its inferred
      // type from depending on itself.
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, trackingApi.endpoints.getOculinPtzlockV1, write),
      invalidatesTags: [LOCK],
    }),
    putOculinSmarttrackinghomeV1: build.mutation<ServiceAnswer, Device & { enabled: boolean }>({
      query: put("v1/oculin/smarttrackinghome"),
      // This write invalidates no tag, so the patch below is what brings the new time into the
      // cached lock.
      onQueryStarted({ deviceId, enabled }, mutation): void {
        // Taken once as the write starts, so the patch carries the same time whenever it is
        // applied.
        const setAt = new Date(serviceNow()).toISOString();
        // Switching off removes the time altogether, which also takes the SET ON line off the
        // settings card.
        const homeIsSet = patchOne(trackingApi.endpoints.getOculinPtzlockV1, { deviceId }, (lock) => {
          if (enabled) lock.smartTrackingHomePositionTime = setAt;
          else delete lock.smartTrackingHomePositionTime;
        });
        patchOnSuccess(mutation, reportedLate(homeIsSet));
      },
    }),
    getOculinSmarttrackingV1: build.query<SmartTrackingSettings, Device>({
      query: get("v1/oculin/smarttracking"),
      providesTags: [TRACKING],
    }),
    putOculinSmarttrackingV1: build.mutation<ServiceAnswer, Device & SmartTrackingSettings>({
      query: put("v1/oculin/smarttracking"),
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, trackingApi.endpoints.getOculinSmarttrackingV1, write),
      invalidatesTags: [TRACKING],
    }),
  }),
});

export const {
  useGetOculinPtzlockV1Query,
  usePutOculinPtzlockV1Mutation,
  usePutOculinSmarttrackinghomeV1Mutation,
  useGetOculinSmarttrackingV1Query,
  usePutOculinSmarttrackingV1Mutation,
} = trackingApi;

/**
 * Cache entries are kept by query argument, so each record belongs to one device.
 */
export const storedPtzLock = (deviceId: string) => storedRecord(trackingApi.endpoints.getOculinPtzlockV1, { deviceId });
export const storedSmartTracking = (deviceId: string) => storedRecord(trackingApi.endpoints.getOculinSmarttrackingV1, { deviceId });
