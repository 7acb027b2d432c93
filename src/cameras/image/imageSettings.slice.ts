/*
 * Reads, changes and resets the image settings of a camera through the shared API. A change is
 * patched into the cached record, so it needs no new read. A reset cannot be patched, since its
 * outcome is unknown here, and the record is read again at once and at several later times.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, refreshLater, reportedLate } from "~/services/cachePatches";
import { forgetWrites } from "~/services/lateReports";
import { get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { applyImageChanges, type ImageSettings } from "./ImageSettings";

type Device = { deviceId: string };

const IMAGE = "oculinImagesettingsV1";
/** Only the camera knows its defaults, and may take up to a minute to report them. */
const DEFAULTS_REPORT_MS = [5000, 20_000, 60_000];

/**
 * The query is injected first and by itself, because the mutations below refer to its finished
 * endpoint when they patch the cache.
 */
const readApi = api.enhanceEndpoints({ addTagTypes: [IMAGE] }).injectEndpoints({
  endpoints: (build) => ({
    getOculinImagesettingsV1: build.query<ImageSettings, Device>({ query: get("v1/oculin/imagesettings"), providesTags: [IMAGE] }),
  }),
});
const { getOculinImagesettingsV1 } = readApi.endpoints;

export const {
  useGetOculinImagesettingsV1Query: useImageSettingsQuery,
  usePutOculinImagesettingsV1Mutation: useUpdateImageSettingsMutation,
  usePostOculinImagesettingsdefaultV1Mutation: useRestoreImageSettingsMutation,
} = readApi.injectEndpoints({
  endpoints: (build) => ({
    putOculinImagesettingsV1: build.mutation<ServiceAnswer, Device & ImageSettings>({
      query: put("v1/oculin/imagesettings"),
      // `deviceId` is split off, so that it serves as the key of the cached record and is not
      // merged into the settings.
      onQueryStarted: ({ deviceId, ...changes }, mutation) =>
        patchOnSuccess(
          mutation,
          reportedLate(patchOne(getOculinImagesettingsV1, { deviceId }, (settings) => applyImageChanges(settings, changes))),
        ),
    }),
    postOculinImagesettingsdefaultV1: build.mutation<ServiceAnswer, Device>({
      query: post("v1/oculin/imagesettingsdefault"),
      // A refused reset changed nothing, so it causes no new read here.
      invalidatesTags: (_answer, failure) => (failure ? [] : [IMAGE]),
      onQueryStarted({ deviceId }, mutation) {
        // Writes remembered for this record no longer hold after a reset. The empty second handler
        // is needed because `queryFulfilled` rejects on failure, and the promise made by `then`
        // would otherwise go unhandled.
        mutation.queryFulfilled.then(
          () => forgetWrites(deviceId, getOculinImagesettingsV1.name),
          () => {},
        );
        // A read at 5 seconds may still bring the old values; those at 20 and 60 seconds catch a
        // slower camera.
        for (const delayMs of DEFAULTS_REPORT_MS) refreshLater(mutation, [IMAGE], delayMs);
      },
    }),
  }),
});

export const storedImageSettings = (deviceId: string) => storedRecord(getOculinImagesettingsV1, { deviceId });
