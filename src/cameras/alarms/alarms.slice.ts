/*
 * Declares the requests for a camera's light alarm, audio alarm and audio test, and exports the
 * hooks and stored-record helpers built on them. Writing an alarm also hands the change to
 * `mergeSettings` for the cached read, then invalidates that alarm's tag so that a mounted read is
 * fetched again. The test requests carry no tags, so playing or stopping a test leaves the cached
 * alarm as it is.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { del, get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

/**
 * Each field is optional, since a camera may leave some out and a write may carry a single one;
 * readers supply their own fallbacks.
 */
export type LightAlarmSettings = {
  lightMode?: string;
  lightModeAvailableValues?: string[];
  /** Seconds. */
  duration?: number;
  frequency?: string;
  daylightMode?: string;
  nightlightMode?: string;
  hasSchedule?: boolean;
};

/** `voice` is the phrase that the camera speaks; `volume` goes from 0 to 100. */
export type AlarmSound = { voice: string; repeat: number; volume: number };

export type CameraAudioAlarm = Partial<AlarmSound> & { hasAudioAlarmTest?: boolean; hasSchedule?: boolean; availableVoices?: string[] };

type Device = { deviceId: string };

const LIGHT = "oculinLightalarmV1";
const AUDIO = "oculinAudioalarmV1";

const alarmsApi = api.enhanceEndpoints({ addTagTypes: [LIGHT, AUDIO] }).injectEndpoints({
  endpoints: (build) => ({
    getOculinLightalarmV1: build.query<LightAlarmSettings, Device>({ query: get("v1/oculin/lightalarm"), providesTags: [LIGHT] }),
    putOculinLightalarmV1: build.mutation<ServiceAnswer, Device & LightAlarmSettings>({
      query: put("v1/oculin/lightalarm"),
      // The `void` return type is spelled out because the callback mentions `alarmsApi` within its
      // own initializer; left to inference, the type would depend on itself.
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, alarmsApi.endpoints.getOculinLightalarmV1, write),
      invalidatesTags: [LIGHT],
    }),
    getOculinAudioalarmV1: build.query<CameraAudioAlarm, Device>({ query: get("v1/oculin/audioalarm"), providesTags: [AUDIO] }),
    putOculinAudioalarmV1: build.mutation<ServiceAnswer, Device & Partial<AlarmSound>>({
      query: put("v1/oculin/audioalarm"),
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, alarmsApi.endpoints.getOculinAudioalarmV1, write),
      invalidatesTags: [AUDIO],
    }),
    /** The camera plays until the test is deleted. */
    postOculinAudioalarmtestV1: build.mutation<ServiceAnswer, Device & AlarmSound>({ query: post("v1/oculin/audioalarmtest") }),
    deleteOculinAudioalarmtestV1: build.mutation<ServiceAnswer, Device>({ query: del("v1/oculin/audioalarmtest") }),
  }),
});

export const {
  useGetOculinLightalarmV1Query: useLightAlarmSettingsQuery,
  usePutOculinLightalarmV1Mutation: useUpdateLightAlarmSettingsMutation,
  useGetOculinAudioalarmV1Query,
  usePutOculinAudioalarmV1Mutation,
  usePostOculinAudioalarmtestV1Mutation,
  useDeleteOculinAudioalarmtestV1Mutation,
} = alarmsApi;

/**
 * The argument has the same shape as the one given to the query hook. RTK Query finds a cache
 * entry by endpoint and argument, so an extra key here would name a different entry.
 */
export const storedLightAlarm = (deviceId: string) => storedRecord(alarmsApi.endpoints.getOculinLightalarmV1, { deviceId });
export const storedAudioAlarm = (deviceId: string) => storedRecord(alarmsApi.endpoints.getOculinAudioalarmV1, { deviceId });
