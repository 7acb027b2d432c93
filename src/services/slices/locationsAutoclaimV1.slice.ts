/*
 * Sends the switch for automatic claiming of one location. Afterwards both versions of the
 * location list are stale, so lists in use are read again and show the stored setting.
 */
import { api } from "../api";
import { put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export const locationsAutoclaimV1Api = api.enhanceEndpoints({ addTagTypes: ["locationsV2", "locationsV3"] }).injectEndpoints({
  endpoints: (build) => ({
    /** `disable`: true stops the automatic claiming of discovered devices. */
    updateLocationAutoClaim: build.mutation<ServiceAnswer, { locationId: string; disable: boolean }>({
      query: put("v1/locations/autoclaim"),
      invalidatesTags: ["locationsV2", "locationsV3"],
    }),
  }),
});

export const { useUpdateLocationAutoClaimMutation } = locationsAutoclaimV1Api;
