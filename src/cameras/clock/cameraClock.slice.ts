/*
 * Declares the requests that read and write a camera's time settings and its reboot schedule, and
 * exports their hooks. A write is handed to `mergeSettings` for the matching query as it starts,
 * and its tag then makes that query stale. For the time settings, `withSetClock` first turns a set
 * clock into a distance from UTC, from which `clockTime` works out the running time.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { parseWallTime } from "~/services/time-zones/siteClock";
import { type CameraRebootSchedule, type CameraTimeSettings, DEVICE_TIME_FORMAT } from "./cameraClock";
import { wallTimeBy } from "./zoneRule";

type Device = { deviceId: string };
type TimeWrite = Device & Partial<CameraTimeSettings>;

const TIME = "oculinTimesettingsV1";
const REBOOT = "oculinAutorebootV1";

/** A clock runs on: what the camera reports of it soon differs from before, whether or not it has been set. */
function withSetClock({ currentTime, ...settings }: TimeWrite): TimeWrite {
  // A write without a mode, such as the zone alone, leaves the clock unset; its `currentTime` is
  // dropped here too.
  if (!settings.synchronizeType) return settings;
  const time = currentTime ? parseWallTime(currentTime, DEVICE_TIME_FORMAT) : wallTimeBy(settings.name ?? "");
  // The wall time counts as if it were UTC: 09:10:00 set at 17:10:40 UTC gives minus 8 hours and
  // 40 seconds. An unreadable time or zone rule gives undefined.
  return { ...settings, setAheadMs: time?.isValid() ? { [Date.now()]: time.valueOf() - Date.now() } : undefined };
}

const clockApi = api.enhanceEndpoints({ addTagTypes: [TIME, REBOOT] }).injectEndpoints({
  endpoints: (build) => ({
    getOculinTimesettingsV1: build.query<CameraTimeSettings, Device>({
      query: get("v1/oculin/timesettings"),
      // With an empty record, `clockTime` falls back to the time that the camera reported.
      transformResponse: (settings: CameraTimeSettings) => ({ ...settings, setAheadMs: {} }),
      providesTags: [TIME],
    }),
    putOculinTimesettingsV1: build.mutation<ServiceAnswer, TimeWrite>({
      query: put("v1/oculin/timesettings"),
      // The `void` annotation keeps TypeScript from inferring the type of `clockApi` out of its
      // own initializer.
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, clockApi.endpoints.getOculinTimesettingsV1, withSetClock(write)),
      invalidatesTags: [TIME],
    }),
    getOculinAutorebootV1: build.query<CameraRebootSchedule, Device>({
      query: get("v1/oculin/autoreboot"),
      // A camera without a schedule tells of none, or of an empty one.
      transformResponse: ({ day, time, enabled = false }: Partial<CameraRebootSchedule>) => ({
        day: day || "monday",
        time: time || "00:00",
        enabled,
      }),
      providesTags: [REBOOT],
    }),
    postOculinAutorebootV1: build.mutation<ServiceAnswer, Device & CameraRebootSchedule>({
      query: post("v1/oculin/autoreboot"),
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, clockApi.endpoints.getOculinAutorebootV1, write),
      invalidatesTags: [REBOOT],
    }),
  }),
});

export const {
  useGetOculinTimesettingsV1Query,
  usePutOculinTimesettingsV1Mutation,
  useGetOculinAutorebootV1Query,
  usePostOculinAutorebootV1Mutation,
} = clockApi;

export const storedTimeSettings = (deviceId: string) => storedRecord(clockApi.endpoints.getOculinTimesettingsV1, { deviceId });

export const storedRebootSchedule = (deviceId: string) => storedRecord(clockApi.endpoints.getOculinAutorebootV1, { deviceId });
