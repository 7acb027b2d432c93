/*
 * Reads and saves the names of a display's inputs. A save also merges the names into the cached
 * read, besides the refetch by its tag.
 */
import { api } from "../api";
import { mergeSettings } from "../cachePatches";
import { get, post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export type DisplayInputNames = Record<"hdmi1" | "hdmi2" | "hdmi3" | "dtv" | "atv" | "cadtv", string>;

export const solvaneInputsV1Api = api.enhanceEndpoints({ addTagTypes: ["solvaneInputsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getSolvaneInputsV1: build.query<DisplayInputNames, { deviceId: string }>({
      query: get("v1/solvane/inputs"),
      providesTags: ["solvaneInputsV1"],
    }),
    postSolvaneInputsV1: build.mutation<ServiceAnswer, DisplayInputNames & { deviceId: string }>({
      query: post("v1/solvane/inputs"),
      invalidatesTags: ["solvaneInputsV1"],
      // Names the api inside its own definition. That works because the callback runs only when a
      // save starts; the written `void` keeps the type from depending on itself.
      onQueryStarted: (names, mutation): void => mergeSettings(mutation, solvaneInputsV1Api.endpoints.getSolvaneInputsV1, names),
    }),
  }),
});

export const { useGetSolvaneInputsV1Query, usePostSolvaneInputsV1Mutation } = solvaneInputsV1Api;
