/*
 * Reads and writes a camera's video masks through RTK Query endpoints on the shared api. The read
 * is injected first, so that the write can refer to the finished endpoint when it updates the
 * cached record.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { VideoMaskSettings } from "./videoMasks";

type Device = { deviceId: string };

/**
 * The read provides this tag and the write invalidates it, so a mounted page reads again after a
 * write.
 */
const MASK = "oculinVideomaskV1";

const readApi = api.enhanceEndpoints({ addTagTypes: [MASK] }).injectEndpoints({
  endpoints: (build) => ({
    videoMask: build.query<VideoMaskSettings, Device>({ query: get("v1/oculin/videomask"), providesTags: [MASK] }),
  }),
});
const { videoMask } = readApi.endpoints;

export const { useVideoMaskQuery, useUpdateVideoMaskMutation } = readApi.injectEndpoints({
  endpoints: (build) => ({
    /** Takes all four slots. */
    updateVideoMask: build.mutation<ServiceAnswer, Device & VideoMaskSettings>({
      query: put("v1/oculin/videomask"),
      invalidatesTags: [MASK],
      onQueryStarted: (write, mutation) => mergeSettings(mutation, videoMask, write),
    }),
  }),
});

/**
 * The argument must equal the one given to useVideoMaskQuery, because RTK Query keys its cache by
 * it.
 */
export const storedVideoMask = (deviceId: string) => storedRecord(videoMask, { deviceId });
