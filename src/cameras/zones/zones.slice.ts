/*
 * Reads and writes the three zone records of a camera: activity zones, intrusion areas and
 * crossing lines. The reads are injected first, since each write has to name the read whose cached
 * record it concerns. As a write starts, it is handed to `mergeSettings` together with that read;
 * afterwards its tag makes the cached record stale, so that it is read again.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { ActivityZoneRecord, IntrusionZoneRecord, LineCrossingRecord } from "./zoneRecords";

type Device = { deviceId: string };

/**
 * One tag for each record, so a write to the crossing lines doesn't cause the other two to be read
 * again.
 */
const ACTIVITY = "oculinActivityzonesV1";
const INTRUSION = "oculinIntrusionzoneV1";
const LINES = "oculinLinecrossingV1";

const readApi = api.enhanceEndpoints({ addTagTypes: [ACTIVITY, INTRUSION, LINES] }).injectEndpoints({
  endpoints: (build) => ({
    activityZones: build.query<ActivityZoneRecord, Device>({ query: get("v1/oculin/activityzones"), providesTags: [ACTIVITY] }),
    intrusionZone: build.query<IntrusionZoneRecord, Device>({ query: get("v1/oculin/intrusionzone"), providesTags: [INTRUSION] }),
    lineCrossing: build.query<LineCrossingRecord, Device>({ query: get("v1/oculin/linecrossing"), providesTags: [LINES] }),
  }),
});
const { activityZones, intrusionZone, lineCrossing } = readApi.endpoints;

/** The writes take only the fields that change. */
export const {
  useActivityZonesQuery,
  useIntrusionZoneQuery,
  useLineCrossingQuery,
  useUpdateActivityZonesMutation,
  useUpdateIntrusionZoneMutation,
  useUpdateLineCrossingMutation,
} = readApi.injectEndpoints({
  endpoints: (build) => ({
    updateActivityZones: build.mutation<ServiceAnswer, Device & ActivityZoneRecord>({
      query: put("v1/oculin/activityzones"),
      invalidatesTags: [ACTIVITY],
      // Runs as the request starts, ahead of the new read that the tag brings.
      onQueryStarted: (write, mutation) => mergeSettings(mutation, activityZones, write),
    }),
    updateIntrusionZone: build.mutation<ServiceAnswer, Device & IntrusionZoneRecord>({
      query: put("v1/oculin/intrusionzone"),
      invalidatesTags: [INTRUSION],
      onQueryStarted: (write, mutation) => mergeSettings(mutation, intrusionZone, write),
    }),
    updateLineCrossing: build.mutation<ServiceAnswer, Device & LineCrossingRecord>({
      query: put("v1/oculin/linecrossing"),
      invalidatesTags: [LINES],
      onQueryStarted: (write, mutation) => mergeSettings(mutation, lineCrossing, write),
    }),
  }),
});

/**
 * The argument has the same shape as that of the query hooks, because the cache keys a record by
 * its argument.
 */
export const storedActivityZones = (deviceId: string) => storedRecord(activityZones, { deviceId });
export const storedIntrusionZone = (deviceId: string) => storedRecord(intrusionZone, { deviceId });
export const storedLineCrossing = (deviceId: string) => storedRecord(lineCrossing, { deviceId });
