/*
 * Injects the display endpoints into the shared api and exports a hook for each of them. Saving a
 * key or the input names invalidates tags, so mounted queries that provide those tags are read
 * again. The mute write invalidates nothing and relies on its own patch of the cached output
 * instead. The callbacks name `displaysApi` inside its own initializer, which works because they
 * run only once a mutation has started.
 */
import { api } from "~/services/api";
import { mergeSettings, optimistically, patchOne, reportedLate } from "~/services/cachePatches";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

export type DisplayInputNames = Record<"hdmi1" | "hdmi2" | "hdmi3" | "dtv" | "atv" | "cadtv", string>;

/** `volume` in percent. */
export type DisplayOutput = { currentSource: string; audioFormat: string; resolution: string; volume: number; mute: boolean };

export const displaysApi = api
  .enhanceEndpoints({ addTagTypes: ["solvaneAuthkeyV1", "devicesDetailsV1", "solvaneStatusV2", "solvaneInputsV1", "solvaneOutputV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      postSolvaneAuthkeyV1: build.mutation<ServiceAnswer, { deviceId: string; authKey: string }>({
        query: post("v1/solvane/authkey"),
        invalidatesTags: ["devicesDetailsV1", "solvaneAuthkeyV1", "solvaneStatusV2"],
      }),
      getSolvaneInputsV1: build.query<DisplayInputNames, { deviceId: string }>({
        query: get("v1/solvane/inputs"),
        providesTags: ["solvaneInputsV1"],
      }),
      postSolvaneInputsV1: build.mutation<ServiceAnswer, DisplayInputNames & { deviceId: string }>({
        query: post("v1/solvane/inputs"),
        invalidatesTags: ["solvaneInputsV1"],
        // The declared `void` matters: without it the type of `displaysApi` would have to be
        // inferred from a body that mentions `displaysApi`.
        onQueryStarted: (names, mutation): void => mergeSettings(mutation, displaysApi.endpoints.getSolvaneInputsV1, names),
      }),
      getSolvaneOutputV1: build.query<{ response: DisplayOutput }, { deviceId: string }>({
        query: get("v1/solvane/output"),
        providesTags: ["solvaneOutputV1"],
      }),
      postSolvanePicturemodeV1: build.mutation<ServiceAnswer, { deviceId: string; pictureMode: string }>({
        query: post("v1/solvane/picturemode"),
      }),
      postSolvaneMuteV1: build.mutation<ServiceAnswer, { deviceId: string; mute: boolean }>({
        query: post("v1/solvane/mute"),
        onQueryStarted({ deviceId, mute }, mutation): void {
          const patch = patchOne(displaysApi.endpoints.getSolvaneOutputV1, { deviceId }, ({ response }) => {
            // The cached answer is changed in place, as a draft. An answer without `response` has
            // no sound state to change and is left as it is.
            if (response) response.mute = mute;
          });
          // With no tag to bring a new read, this patch is what makes a mute visible.
          optimistically(mutation, reportedLate(patch));
        },
      }),
    }),
  });

export const {
  usePostSolvaneAuthkeyV1Mutation,
  useGetSolvaneInputsV1Query,
  usePostSolvaneInputsV1Mutation,
  useGetSolvaneOutputV1Query,
  usePostSolvanePicturemodeV1Mutation,
  usePostSolvaneMuteV1Mutation,
} = displaysApi;
