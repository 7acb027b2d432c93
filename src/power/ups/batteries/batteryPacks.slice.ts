/*
 * Reads, writes and deletes the battery packs of a unit through the shared API. Each write hands
 * over a patch for the cached list and also invalidates the list and the device details, so that
 * both are read again. A new date for battery 0 has a second effect: the counters in the device
 * details go to zero as well.
 */
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { del, get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { devicesApi } from "~/services/slices/devices.slice";
import { storedRecord } from "~/services/storedRecord";

/** `id` 0 is the built-in battery, 1 and up are extension packs. */
export type BatteryPackFields = { id: number; name?: string; model?: string; dateAdded?: string };

/** The unit keeps the two counters itself; no write holds them. */
export type BatteryPack = BatteryPackFields & { batteryRunTime?: number; powerFailCount?: number };

const PATH = "v1/voltaro/batterypacks";

/** The unit counts anew from the moment that its internal batteries get another date. */
const restartCounters = (deviceId: string) =>
  reportedLate(
    patchOne(devicesApi.endpoints.getDevicesDetailsV1, { deviceId }, (unit) => {
      // With 0 hours, batteryList falls back on the date in the pack list, which the same write
      // has just patched. The age of the UPS itself is left alone.
      Object.assign(unit, { batteryTimeHours: 0, powerFailCount: 0, totalDcTimeMinutes: 0 });
    }),
  );

const batteryPacksApi = api.enhanceEndpoints({ addTagTypes: ["voltaroBatterypacksV1", "devicesDetailsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getVoltaroBatterypacksV1: build.query<{ batteryPacks?: BatteryPack[] }, { deviceId: string }>({
      query: get(PATH),
      providesTags: ["voltaroBatterypacksV1"],
    }),
    putVoltaroBatterypacksV1: build.mutation<ServiceAnswer, BatteryPackFields & { deviceId: string }>({
      query: put(PATH),
      // The device id is split off so that the patch does not write it into the pack. The written
      // fields are laid over the cached pack, whose counters stay, and an id that is not in the
      // list changes nothing.
      onQueryStarted({ deviceId, ...written }, mutation): void {
        const patch = patchOne(batteryPacksApi.endpoints.getVoltaroBatterypacksV1, { deviceId }, ({ batteryPacks }) => {
          Object.assign(batteryPacks?.find(({ id }) => id === written.id) ?? {}, written);
        });
        // Has to be read before the patches are handed over; afterwards the cached date would
        // equal the written one and no replacement would be noticed.
        const held = batteryPacksApi.endpoints.getVoltaroBatterypacksV1.select({ deviceId })(mutation.getState()).data;
        // The strings are compared as they stand. A rename sends the stored date back and leaves
        // the counters, while a replacement sends a new one. If nothing is cached, any written
        // date counts as a replacement.
        const isReplaced = written.dateAdded !== held?.batteryPacks?.find(({ id }) => id === written.id)?.dateAdded;
        const restart = written.id === 0 && isReplaced ? [restartCounters(deviceId)] : [];
        patchOnSuccess(mutation, reportedLate(patch), ...restart);
      },
      invalidatesTags: ["voltaroBatterypacksV1", "devicesDetailsV1"],
    }),
    deleteVoltaroBatterypacksV1: build.mutation<ServiceAnswer, { deviceId: string; id: number }>({
      query: del(PATH),
      onQueryStarted({ deviceId, id: removed }, mutation): void {
        const patch = patchOne(batteryPacksApi.endpoints.getVoltaroBatterypacksV1, { deviceId }, (answer) => {
          answer.batteryPacks = answer.batteryPacks?.filter(({ id }) => id !== removed);
        });
        patchOnSuccess(mutation, reportedLate(patch));
      },
      invalidatesTags: ["voltaroBatterypacksV1", "devicesDetailsV1"],
    }),
  }),
});

/**
 * An empty device id sends no request, which is how callers without a UPS switch the query off.
 */
export const useUpsBatteryPacks = ({ deviceId }: { deviceId: string }) =>
  batteryPacksApi.useGetVoltaroBatterypacksV1Query({ deviceId }, { ...devicePolling, skip: !deviceId });

export const { usePutVoltaroBatterypacksV1Mutation: useUpdateBatteryPack, useDeleteVoltaroBatterypacksV1Mutation: useRemoveBatteryPack } =
  batteryPacksApi;

export const storedBatteryPacks = (deviceId: string) => storedRecord(batteryPacksApi.endpoints.getVoltaroBatterypacksV1, { deviceId });
