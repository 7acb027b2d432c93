/*
 * Reads the drivers that wait for approval and sends the decision on one of them. A decision does
 * not cause a new read by itself: it takes its driver out of the cached list instead.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess } from "~/services/cachePatches";
import { getListUnder, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

export type PendingDriver = { id: string; name?: string; fileName: string; version: string; minOSVersion: string };

/** "prod" approves, "del" rejects. */
export type DriverRelease = "prod" | "del";

/**
 * The patch and the stored record below both use this argument, because a cached answer is found
 * by the argument it was requested with.
 */
export const PENDING = { release: null };

const driversApi = api.injectEndpoints({
  endpoints: (build) => ({
    listPendingDrivers: build.query<{ results: PendingDriver[] }, { release: null }>({
      query: getListUnder("results")("v1/repository/drivers"),
    }),
    /** Makes nothing stale: decisions come in batches, and the list is read once after each. */
    decideDriver: build.mutation<ServiceAnswer, { driverId: string; release: DriverRelease }>({
      query: put("v1/repository/drivers"),
      onQueryStarted({ driverId }, mutation): void {
        // Filtering by id makes a repeated removal harmless: a driver that is already gone leaves
        // the list as it was.
        const removal = patchOne(driversApi.endpoints.listPendingDrivers, PENDING, (answer) => {
          answer.results = answer.results.filter(({ id }) => id !== driverId);
        });
        patchOnSuccess(mutation, removal);
      },
    }),
  }),
});

export const pendingDrivers = storedRecord(driversApi.endpoints.listPendingDrivers, PENDING);

export const { useListPendingDriversQuery, useDecideDriverMutation } = driversApi;
