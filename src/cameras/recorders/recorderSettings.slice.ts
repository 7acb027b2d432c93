/*
 * Reads and writes a recorder's two recording switches through the shared API cache. A write shows
 * in the cached record at once, is taken back if the service refuses it, and invalidates the tag
 * that the read provides.
 */
import { api } from "~/services/api";
import { optimistically, patchOne, reportedLate } from "~/services/cachePatches";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

export type RecorderSettings = { enableRecording: boolean; overwriteHardDrive: boolean };

const SETTINGS = "oculinRecordersettingsV1";

const readApi = api.enhanceEndpoints({ addTagTypes: [SETTINGS] }).injectEndpoints({
  endpoints: (build) => ({
    getOculinRecordersettingsV1: build.query<RecorderSettings, { deviceId: string }>({
      query: get("v1/oculin/recordersettings"),
      // A flag that the answer leaves out becomes false, so readers always get two booleans.
      transformResponse: (answer: Partial<RecorderSettings>) => ({
        enableRecording: Boolean(answer.enableRecording),
        overwriteHardDrive: Boolean(answer.overwriteHardDrive),
      }),
      providesTags: [SETTINGS],
    }),
  }),
});
/**
 * The read is injected before the mutation, which needs this endpoint to find the cached record.
 */
const { getOculinRecordersettingsV1 } = readApi.endpoints;

export const { useGetOculinRecordersettingsV1Query, usePostOculinRecordersettingsV1Mutation } = readApi.injectEndpoints({
  endpoints: (build) => ({
    postOculinRecordersettingsV1: build.mutation<ServiceAnswer, RecorderSettings & { deviceId: string }>({
      query: post("v1/oculin/recordersettings"),
      invalidatesTags: [SETTINGS],
      // The device ID is split off as the key of the cached record; the remaining flags overwrite
      // those in it.
      onQueryStarted: ({ deviceId, ...settings }, mutation) =>
        optimistically(
          mutation,
          reportedLate(patchOne(getOculinRecordersettingsV1, { deviceId }, (cached) => Object.assign(cached, settings))),
        ),
    }),
  }),
});

export const storedRecorderSettings = (deviceId: string) => storedRecord(getOculinRecordersettingsV1, { deviceId });
