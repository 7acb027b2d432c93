/*
 * Adds a display's status and picture settings to the shared api. A write passes its values to
 * `mergeSettings` for the cached settings and invalidates their tag, so a mounted query reads them
 * again. The status has no tag, so a write does not cause it to be read anew.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

/** `cpu` and `memory` are in percent. */
export type DisplayV3Status = Partial<{
  cpu: number;
  memory: number;
  uptime: string;
  resolution: string;
  audioFormat: string;
  volumeLevel: number;
  muteStatus: boolean;
  /**
   * `requestValue` can be 0, so compare it and never test it for truth.
   */
  pictureModes: { requestValue: number; displayName: string }[];
}>;

/** `pictureMode` is the `requestValue` of one of the status's modes. A write holds exactly one of the two. */
export type PictureSettings = { pictureMode?: number; backlightPercentage?: number };

const displayV3Api = api.enhanceEndpoints({ addTagTypes: ["solvanePicturesettingsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getSolvaneStatusV1: build.query<DisplayV3Status, { deviceId: string }>({ query: get("v1/solvane/status") }),
    getSolvanePicturesettingsV1: build.query<PictureSettings, { deviceId: string }>({
      query: get("v1/solvane/picturesettings"),
      providesTags: ["solvanePicturesettingsV1"],
    }),
    putSolvanePicturesettingsV1: build.mutation<ServiceAnswer, PictureSettings & { deviceId: string }>({
      query: put("v1/solvane/picturesettings"),
      invalidatesTags: ["solvanePicturesettingsV1"],
      // `setting` also carries the `deviceId` that the write was called with.
      onQueryStarted: (setting, mutation): void => mergeSettings(mutation, displayV3Api.endpoints.getSolvanePicturesettingsV1, setting),
    }),
  }),
});

export const { useGetSolvaneStatusV1Query, useGetSolvanePicturesettingsV1Query, usePutSolvanePicturesettingsV1Mutation } = displayV3Api;

/**
 * Uses the same endpoint and argument as the widget's query. Another argument shape would point at
 * a different cache entry from the one on screen.
 */
export const storedPictureSettings = (deviceId: string) => storedRecord(displayV3Api.endpoints.getSolvanePicturesettingsV1, { deviceId });
