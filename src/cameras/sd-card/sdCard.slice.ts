/*
 * Adds reading, changing and formatting a camera's SD card to the shared `api`. A change is handed
 * to `mergeSettings` for the cached settings as soon as it starts, and its tag then makes settings
 * in use be read again. Formatting carries no tag and causes no new read.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

/** `preRecordingTime` is in seconds; `recordingStream` counts from 1, the main stream. */
export type SdCardSettings = { enableRecording?: boolean; overwriteDisk?: boolean; preRecordingTime?: number; recordingStream?: number };
type Device = { deviceId: string };

const SD_CARD = "oculinSdcardV1";

const sdCardApi = api.enhanceEndpoints({ addTagTypes: [SD_CARD] }).injectEndpoints({
  endpoints: (build) => ({
    getSdCardSettings: build.query<SdCardSettings, Device>({ query: get("v1/oculin/sdcard"), providesTags: [SD_CARD] }),
    /** Takes one field at a time. */
    updateSdCardSetting: build.mutation<ServiceAnswer, Device & SdCardSettings>({
      query: put("v1/oculin/sdcard"),
      // The `void` return type is needed: the callback refers to `sdCardApi` inside its own
      // initializer, and TypeScript could not infer the type through that circle.
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, sdCardApi.endpoints.getSdCardSettings, write),
      invalidatesTags: [SD_CARD],
    }),
    formatSdCard: build.mutation<ServiceAnswer, Device>({ query: post("v1/oculin/sdcard/format") }),
  }),
});

export const { useGetSdCardSettingsQuery, useUpdateSdCardSettingMutation, useFormatSdCardMutation } = sdCardApi;

/**
 * Uses the same `{ deviceId }` argument as the page's query, because cache entries are told apart
 * by their arguments.
 */
export const storedSdCardSettings = (deviceId: string) => storedRecord(sdCardApi.endpoints.getSdCardSettings, { deviceId });
