/*
 * Reads, replaces and deletes the priority entries of a zone, with one cached answer per device
 * and zone. Both writes hand over a change to that cached list for when they succeed, and
 * invalidate the zone's tag so that it is read again. `storedPriorities` opens the same cache
 * entry to code that changes the stored list.
 */
import { api } from "~/services/api";
import { type CachePatch, patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { del, getListUnder, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { OfDevice } from "../aurixRequests";

export type AurixZonePriority = {
  /** Unique within the zone. */
  id: number;
  /**
   * Ranks the entry, counted from 0. Sorting takes a missing one as 0.
   */
  order?: number;
  /** 1: a message, 2: a source. */
  playbackType: number | null;
  /** Empty while none has been chosen. */
  playbackId: number | "" | null;
  /** This and the next two count only for a source. */
  holdTime: number;
  /**
   * In dB; the slider's marks run from -80 to 0, and a new entry starts at -40.
   */
  threshold: number;
  /**
   * In dB as well; a new entry starts at -20.
   */
  duckAmount: number;
};

type OfZone = OfDevice & { zoneId: number | string };
type Priorities = { priorities: AurixZonePriority[] };

/**
 * A number and a string give the same tag: zone 1 of device "a" is "a-1" either way. Other zones
 * are not read again after a write.
 */
const zoneTags = (_answer: unknown, _failure: unknown, { deviceId, zoneId }: OfZone) => [
  { type: "aurixZoneprioritiesV1" as const, id: `${deviceId}-${zoneId}` },
];

/**
 * The cache key is built from the arguments, where 1 and "1" differ. Without `String` a write with
 * a numeric zone id would miss the cached list.
 */
function patchPriorities({ deviceId, zoneId }: OfZone, change: (list: AurixZonePriority[]) => AurixZonePriority[]): CachePatch {
  const patch = patchOne(prioritiesApi.endpoints.fetchAurixZonePriorities, { deviceId, zoneId: String(zoneId) }, (answer) => {
    answer.priorities = change(answer.priorities);
  });
  return reportedLate(patch);
}

export const prioritiesApi = api.enhanceEndpoints({ addTagTypes: ["aurixZoneprioritiesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    fetchAurixZonePriorities: build.query<Priorities & Pick<OfZone, "zoneId">, OfDevice & { zoneId: string }>({
      query: getListUnder("priorities")("v1/aurix/zonepriorities"),
      providesTags: zoneTags,
    }),
    /** Replaces the zone's whole list. */
    saveAurixZonePriorities: build.mutation<ServiceAnswer, OfZone & Priorities>({
      query: post("v1/aurix/zonepriorities"),
      // The list sent is also the new cached list, so it must hold every entry that is to remain.
      onQueryStarted: ({ priorities, ...zone }, mutation): void =>
        patchOnSuccess(
          mutation,
          patchPriorities(zone, () => priorities),
        ),
      invalidatesTags: zoneTags,
    }),
    deleteAurixZonePriority: build.mutation<ServiceAnswer, OfZone & { priorityId: number }>({
      query: del("v1/aurix/zonepriorities"),
      // The remaining entries keep their `order`. Deleting the middle one of 0, 1, 2 leaves 0 and
      // 2, which still sort correctly.
      onQueryStarted: ({ priorityId, ...zone }, mutation): void =>
        patchOnSuccess(
          mutation,
          patchPriorities(zone, (priorities) => priorities.filter(({ id }) => id !== priorityId)),
        ),
      invalidatesTags: zoneTags,
    }),
  }),
});

export const { useSaveAurixZonePrioritiesMutation, useDeleteAurixZonePriorityMutation } = prioritiesApi;

/**
 * Takes the numeric id of a zone and turns it into the string under which the read is cached.
 */
export const storedPriorities = (deviceId: string, zoneId: number) =>
  storedRecord(prioritiesApi.endpoints.fetchAurixZonePriorities, { deviceId, zoneId: String(zoneId) });
