/*
 * Reads and replaces weekly schedules, cached per device and type. A write patches the cached week
 * with the items sent and also invalidates the tag. As all the queries share that one tag, a write
 * for one type makes the other schedules in use reload as well.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { getList, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { EventScheduleItem } from "./weeklySchedule";

export type EventType = "activity" | "intrusion" | "sd";

/** The two alarms keep their schedules in the same form as the events. */
export type ScheduleKey = { deviceId: string; type: EventType | "audio" | "light" };

type Schedule = { items: EventScheduleItem[] };

const SCHEDULE = "oculinEventscheduleV1";

const scheduleApi = api.enhanceEndpoints({ addTagTypes: [SCHEDULE] }).injectEndpoints({
  endpoints: (build) => ({
    getEventSchedule: build.query<Schedule, ScheduleKey>({ query: getList("v1/oculin/eventschedule"), providesTags: [SCHEDULE] }),
    /** Replaces the whole week. */
    updateEventSchedule: build.mutation<ServiceAnswer, ScheduleKey & Schedule>({
      query: put("v1/oculin/eventschedule"),
      invalidatesTags: [SCHEDULE],
      // What is left after taking out `items` must equal the query's argument, as that finds the
      // cache entry to patch. An additional field would point to a different entry.
      onQueryStarted({ items, ...key }, mutation): void {
        const replace = patchOne(scheduleApi.endpoints.getEventSchedule, key, (schedule) => Object.assign(schedule, { items }));
        patchOnSuccess(mutation, reportedLate(replace, { itemKey: ["day start end"] }));
      },
    }),
  }),
});

export const { useGetEventScheduleQuery, useUpdateEventScheduleMutation } = scheduleApi;

/**
 * Picks the two fields by name, so that anything else on the object passed in stays out of the
 * cache key.
 */
export const storedSchedule = ({ deviceId, type }: ScheduleKey) => storedRecord(scheduleApi.endpoints.getEventSchedule, { deviceId, type });
