/*
 * Changes a release tier of one location and then makes both versions of the location list stale,
 * so the new tier shows after the next read.
 */
import { api } from "../api";
import { put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

/**
 * A tier that can be chosen; its `id` is separate from the text in `description`.
 */
export type ReleaseTier = { id: string; description: string; enabled: boolean };

/** One tier to a request: `releaseTier` is the automation system's, `firmwareReleaseTier` the devices'. */
export type ReleaseTierChange = { locationId: string; releaseTier?: string; firmwareReleaseTier?: string };

export const locationsReleasetierV1Api = api.enhanceEndpoints({ addTagTypes: ["locationsV2", "locationsV3"] }).injectEndpoints({
  endpoints: (build) => ({
    updateReleaseTier: build.mutation<ServiceAnswer, ReleaseTierChange>({
      query: put("v1/locations/releasetier"),
      invalidatesTags: ["locationsV2", "locationsV3"],
    }),
  }),
});

export const { useUpdateReleaseTierMutation } = locationsReleasetierV1Api;
