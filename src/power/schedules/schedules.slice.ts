/*
 * Reads a unit's schedules into the api cache and writes them back as one list. A write goes
 * through useWriteSchedules, which hands the stored list to the caller's change function and puts
 * whatever that returns. A reader of the query and a writer are tied by the shared tag, which each
 * PUT invalidates.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { getListUnder, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { withLists } from "~/services/withLists";
import type { OutletSchedule } from "./outletSchedule";

const schedulesApi = api.enhanceEndpoints({ addTagTypes: ["voltaroSchedulesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getVoltaroSchedulesV1: build.query<{ schedules: OutletSchedule[] }, { deviceId: string }>({
      query: getListUnder("schedules")("v1/voltaro/schedules"),
      transformResponse: ({ schedules }: { schedules: OutletSchedule[] }) => ({
        schedules: schedules.map((schedule) => withLists(schedule, "targets")),
      }),
      providesTags: ["voltaroSchedulesV1"],
    }),
    putVoltaroSchedulesV1: build.mutation<ServiceAnswer, { deviceId: string; schedules: OutletSchedule[] }>({
      query: put("v1/voltaro/schedules"),
      // The item key names the same seven fields as scheduleKey and leaves out enabled, so a
      // schedule keeps its key when it is merely switched on or off. Change the two together.
      onQueryStarted: (write, mutation): void =>
        mergeSettings(mutation, schedulesApi.endpoints.getVoltaroSchedulesV1, write, {
          itemKey: ["name action targets recurring days date time"],
        }),
      invalidatesTags: ["voltaroSchedulesV1"],
    }),
  }),
});

const { useGetVoltaroSchedulesV1Query, usePutVoltaroSchedulesV1Mutation } = schedulesApi;

export const storedSchedules = (deviceId: string) => storedRecord(schedulesApi.endpoints.getVoltaroSchedulesV1, { deviceId });

/**
 * Without a device id no request is made. A cached list is read again on each mount, since others
 * can change the unit's schedules.
 */
export const useScheduleList = (deviceId: string) =>
  useGetVoltaroSchedulesV1Query({ deviceId }, { skip: !deviceId, refetchOnMountOrArgChange: true });

export type ListChange = (fresh: OutletSchedule[]) => OutletSchedule[];

/** The list is sent whole, so every write changes a fresh read of it. */
export function useWriteSchedules(deviceId: string) {
  const [putSchedules] = usePutVoltaroSchedulesV1Mutation();
  // If change throws, as it does for a schedule that has gone, the PUT is never made. The unwrap
  // turns a refused PUT into a rejection, so the caller sees the failure.
  return (change: ListChange) =>
    storedSchedules(deviceId).change(({ schedules }) => putSchedules({ deviceId, schedules: change(schedules) }).unwrap());
}
