/*
 * Defines the cached list of known devices and the mutations that rename and delete in it. A
 * successful mutation first shows in the cached lists through a patch, and its tag then has the
 * list read again. So the change is visible even if that second read fails.
 */
import { api } from "~/services/api";
import { patchAll, patchOnSuccess } from "~/services/cachePatches";
import { del, get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

/** A browser or phone from which a password sign-in asks for no verification code. */
export type KnownDevice = { knownDeviceId?: string; name?: string; model?: string; os?: string; ipAddress?: string; createdAt?: string };

export type KnownDevicesAnswer = KnownDevice[] | { items?: KnownDevice[] } | null;

/**
 * Gives a list for any of the answer's shapes; null, or an object without `items`, gives an empty
 * one.
 */
export function knownDevicesIn(answer: KnownDevicesAnswer): KnownDevice[] {
  const devices = Array.isArray(answer) ? answer : answer?.items;
  return Array.isArray(devices) ? devices : [];
}

/**
 * A failure marks nothing stale, so it causes no new read.
 */
const staleAfterSuccess = (_answer: unknown, failure: unknown) => (failure ? [] : ["knowndevicesV1" as const]);

const isAmong = (ids: string[], { knownDeviceId = "" }: KnownDevice) => ids.includes(knownDeviceId);

const knownDevicesApi = api.enhanceEndpoints({ addTagTypes: ["knowndevicesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getKnowndevicesV1: build.query<KnownDevice[], { parentUser: string }>({
      query: get("v1/knowndevices"),
      transformResponse: knownDevicesIn,
      providesTags: ["knowndevicesV1"],
    }),
    putKnowndevicesV1: build.mutation<ServiceAnswer, { ids: string[]; properties: { name: string } }>({
      query: put("v1/knowndevices"),
      invalidatesTags: staleAfterSuccess,
      // The written `void` matters: the body refers to `knownDevicesApi`, whose own type is
      // inferred from these endpoints.
      onQueryStarted: ({ ids, properties }, mutation): void =>
        patchOnSuccess(
          mutation,
          patchAll(knownDevicesApi.endpoints.getKnowndevicesV1, (devices) => {
            for (const device of devices) if (isAmong(ids, device)) Object.assign(device, properties);
          }),
        ),
    }),
    deleteKnowndevicesV1: build.mutation<ServiceAnswer, { ids: string[] }>({
      query: del("v1/knowndevices"),
      invalidatesTags: staleAfterSuccess,
      onQueryStarted: ({ ids }, mutation): void =>
        patchOnSuccess(
          mutation,
          patchAll(knownDevicesApi.endpoints.getKnowndevicesV1, (devices) => {
            // Empties and refills the same array, as the patch works by changing it: a, b, c
            // without b becomes a, c.
            devices.splice(0, devices.length, ...devices.filter((device) => !isAmong(ids, device)));
          }),
        ),
    }),
  }),
});

export const { useGetKnowndevicesV1Query, usePutKnowndevicesV1Mutation, useDeleteKnowndevicesV1Mutation } = knownDevicesApi;
