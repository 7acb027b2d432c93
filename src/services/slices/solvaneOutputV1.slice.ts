/*
 * Reads what a display is playing and how. The values are wrapped in `response`, so a reader finds
 * the volume at `data.response.volume`, not at `data.volume`.
 */
import { api } from "../api";
import { get } from "../requests";

/** `volume` in percent. */
export type DisplayOutput = { currentSource: string; audioFormat: string; resolution: string; volume: number; mute: boolean };

export const solvaneOutputV1Api = api.enhanceEndpoints({ addTagTypes: ["solvaneOutputV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getSolvaneOutputV1: build.query<{ response: DisplayOutput }, { deviceId: string }>({
      query: get("v1/solvane/output"),
      providesTags: ["solvaneOutputV1"],
    }),
  }),
});

export const { useGetSolvaneOutputV1Query } = solvaneOutputV1Api;
