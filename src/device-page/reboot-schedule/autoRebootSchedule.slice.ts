/*
 * Reads and writes a device's reboot schedule through the request cache. The query strips the
 * stamps from the answer and provides a tag. The mutation hands what it writes to `mergeSettings`
 * along with that query, and invalidates the tag so that a schedule in use is fetched again.
 * `storedRebootSchedule` wraps the same query for code that reads or writes outside of rendering.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { withoutStamps } from "../record/stamps";

export const AUTO_REBOOT_SCHEDULE_PATH = "/v1/devices/autorebootschedule";

/**
 * The order matters, because the schedule form sorts the chosen days by their index here.
 */
export const WEEKDAYS = ["MONDAY", "TUESDAY", "WEDNESDAY", "THURSDAY", "FRIDAY", "SATURDAY", "SUNDAY"] as const;
export type Weekday = (typeof WEEKDAYS)[number];

export type AutoRebootSchedule = {
  deviceId: string;
  enabled: boolean;
  /** "HH:mm" */
  time?: string;
  weekdays?: Weekday[];
  /** The device holds a schedule that can't be shown or edited here. */
  readonly hasUnsupportedSchedule?: boolean;
};

const autoRebootScheduleApi = api.enhanceEndpoints({ addTagTypes: ["devicesAutorebootscheduleV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getAutoRebootSchedule: build.query<AutoRebootSchedule, { deviceId: string }>({
      query: get(AUTO_REBOOT_SCHEDULE_PATH),
      transformResponse: withoutStamps<AutoRebootSchedule>,
      providesTags: ["devicesAutorebootscheduleV1"],
    }),
    putAutoRebootSchedule: build.mutation<ServiceAnswer, AutoRebootSchedule>({
      query: put(AUTO_REBOOT_SCHEDULE_PATH),
      // The explicit `void` keeps TypeScript from inferring a type through
      // `autoRebootScheduleApi`, which is still being defined at this point.
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, autoRebootScheduleApi.endpoints.getAutoRebootSchedule, write),
      invalidatesTags: ["devicesAutorebootscheduleV1"],
    }),
  }),
});

export const { useGetAutoRebootScheduleQuery, usePutAutoRebootScheduleMutation } = autoRebootScheduleApi;

/**
 * Without a device ID no request is sent, whatever `skip` says.
 */
export const useAutoRebootSchedule = (deviceId = "", skip = false) =>
  useGetAutoRebootScheduleQuery({ deviceId }, { skip: skip || !deviceId });

export const storedRebootSchedule = (deviceId: string) => storedRecord(autoRebootScheduleApi.endpoints.getAutoRebootSchedule, { deviceId });
