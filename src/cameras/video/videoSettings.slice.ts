/*
 * Adds the read and the write of a camera's video settings to the shared api, and gives out their
 * hooks and the stored record for a query. A write both invalidates the tag of the reads and hands
 * patchOnSuccess the patches that bring its changes into the cached answers.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { getListUnder, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

export type CameraVideoStream = {
  streamId: number;
  resolution?: string;
  resolutionList?: string[];
  videoQuality?: string;
  frameRate?: number;
  frameRateLimit?: number;
  /** Frames from one key frame to the next. */
  frameInterval?: number;
  bitrateType?: string;
  videoCompression?: string;
  /** Kilobits per second. */
  bitrate?: number;
  bitrateList?: number[];
  profile?: string;
};

export type CameraVideoSettings = { channelId?: number; streams: CameraVideoStream[] };

/**
 * The id is required because it picks the stream; the fields left out keep their stored values.
 */
export type StreamChange = Partial<CameraVideoStream> & { streamId: number };

/** Only a camera of several channels is asked for one. */
type VideoQuery = { deviceId: string; channelId?: string };

const VIDEO = "oculinVideosettingsV1";

const videoApi = api.enhanceEndpoints({ addTagTypes: [VIDEO] }).injectEndpoints({
  endpoints: (build) => ({
    getOculinVideosettingsV1: build.query<CameraVideoSettings, VideoQuery>({
      query: getListUnder("streams")("v1/oculin/videosettings"),
      providesTags: [VIDEO],
    }),
    putOculinVideosettingsV1: build.mutation<ServiceAnswer, { deviceId: string; channelId: number; streams?: StreamChange[] }>({
      query: put("v1/oculin/videosettings"),
      invalidatesTags: [VIDEO],
      // A channel choice sends no streams, and the empty default then leaves the cached ones as
      // they are.
      onQueryStarted({ deviceId, channelId, streams: changes = [] }, mutation): void {
        const inChannel = (query: VideoQuery) =>
          patchOne(videoApi.endpoints.getOculinVideosettingsV1, query, (stored) => {
            // An answer read without a channel may belong to another one, where the same stream
            // ids can occur. An answer that names no channel is patched.
            if (stored.channelId !== undefined && stored.channelId !== channelId) return;
            for (const stream of stored.streams) {
              Object.assign(stream, ...changes.filter(({ streamId }) => streamId === stream.streamId));
            }
          });
        // The settings may be cached under either query. The number becomes text because the
        // channel is part of the cache key, where 4 and "4" differ.
        const queries: VideoQuery[] = [{ deviceId }, { deviceId, channelId: String(channelId) }];
        patchOnSuccess(mutation, ...queries.map((query) => reportedLate(inChannel(query))));
      },
    }),
  }),
});

export const { useGetOculinVideosettingsV1Query, usePutOculinVideosettingsV1Mutation } = videoApi;

export const storedVideoSettings = (query: VideoQuery) => storedRecord(videoApi.endpoints.getOculinVideosettingsV1, query);
