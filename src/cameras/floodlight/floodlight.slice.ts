/*
 * Adds the reads and writes for a camera's floodlight and Wi-Fi client to the shared API, and
 * gives their hooks new names for the pages. A floodlight write merges its fields into the cached
 * record and also invalidates it. A Wi-Fi write patches its record through reportedLate once it
 * has succeeded. storedFloodlight reaches the same floodlight record by device id, without a hook.
 */
import { api } from "~/services/api";
import { mergeSettings, patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

/** The two times are "HH:mm", and are always written together. */
export type FloodlightSettings = { mode?: string; scheduleStart?: string; scheduleEnd?: string; brightness?: number; temperature?: number };

export type WifiClientSettings = { ssidName: string; securityMode?: string; ssidPassword: string };

type Device = { deviceId: string };

const LIGHT = "oculinFloodlightV1";
const WIFI = "oculinWificlientV1";

const floodlightApi = api.enhanceEndpoints({ addTagTypes: [LIGHT, WIFI] }).injectEndpoints({
  endpoints: (build) => ({
    getOculinFloodlightV1: build.query<FloodlightSettings, Device>({ query: get("v1/oculin/floodlight"), providesTags: [LIGHT] }),
    putOculinFloodlightV1: build.mutation<ServiceAnswer, Device & FloodlightSettings>({
      query: put("v1/oculin/floodlight"),
      // floodlightApi is looked up only when a write starts. By then the constant is assigned, so
      // the endpoint can refer to the API that it is part of.
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, floodlightApi.endpoints.getOculinFloodlightV1, write),
      invalidatesTags: [LIGHT],
    }),
    getOculinWificlientV1: build.query<Partial<WifiClientSettings>, Device>({
      query: get("v1/oculin/wificlient"),
      providesTags: [WIFI],
      // It holds the passphrase.
      keepUnusedDataFor: 0,
    }),
    putOculinWificlientV1: build.mutation<ServiceAnswer, Device & WifiClientSettings & { mode: string; pairwise: string }>({
      query: put("v1/oculin/wificlient"),
      // After a failure the list is empty, so the cached record stands and no new read starts.
      invalidatesTags: (_answer, failure) => (failure ? [] : [WIFI]),
      onQueryStarted({ deviceId, ssidName, securityMode, ssidPassword }, mutation): void {
        // mode and pairwise are sent with the request but stay out of the cached record, whose
        // type has no such fields.
        const written = { ssidName, securityMode, ssidPassword };
        const merge = patchOne(floodlightApi.endpoints.getOculinWificlientV1, { deviceId }, (stored) => Object.assign(stored, written));
        patchOnSuccess(mutation, reportedLate(merge));
      },
    }),
  }),
});

export const {
  useGetOculinFloodlightV1Query: useFloodlightSettingsQuery,
  usePutOculinFloodlightV1Mutation: useUpdateFloodlightSettingsMutation,
  useGetOculinWificlientV1Query: useWifiClientSettingsQuery,
  usePutOculinWificlientV1Mutation: useUpdateWifiClientSettingsMutation,
} = floodlightApi;

export const storedFloodlight = (deviceId: string) => storedRecord(floodlightApi.endpoints.getOculinFloodlightV1, { deviceId });
