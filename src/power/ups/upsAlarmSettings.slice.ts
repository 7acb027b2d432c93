/*
 * Defines the read and write requests for a unit's power-loss alarm and wraps the read in a stored
 * record. Pages read through that record, and useUpsWrites changes the alarm through it, building
 * each request from the fresh settings.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

/** `enabled`: the alarm sounds on power loss. */
export type UpsAlarmSettings = { deviceId: string; enabled?: boolean; muted?: boolean };

const upsAlarmSettingsApi = api.enhanceEndpoints({ addTagTypes: ["voltaroUpsalarmsettingsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getVoltaroUpsalarmsettingsV1: build.query<UpsAlarmSettings, { deviceId: string }>({
      query: get("v1/voltaro/upsalarmsettings"),
      providesTags: ["voltaroUpsalarmsettingsV1"],
    }),
    putVoltaroUpsalarmsettingsV1: build.mutation<ServiceAnswer, UpsAlarmSettings>({
      query: put("v1/voltaro/upsalarmsettings"),
      // The explicit void return type keeps TypeScript from inferring the API's type from itself,
      // as this callback refers to the constant being defined.
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, upsAlarmSettingsApi.endpoints.getVoltaroUpsalarmsettingsV1, write),
      invalidatesTags: ["voltaroUpsalarmsettingsV1"],
    }),
  }),
});

export const {
  useGetVoltaroUpsalarmsettingsV1Query: useUpsAlarmSettings,
  usePutVoltaroUpsalarmsettingsV1Mutation: useUpdateUpsAlarmSettings,
} = upsAlarmSettingsApi;

/**
 * Takes the device id, so each unit's settings are read and changed under their own query
 * argument.
 */
export const storedUpsAlarm = (deviceId: string) => storedRecord(upsAlarmSettingsApi.endpoints.getVoltaroUpsalarmsettingsV1, { deviceId });
