/*
 * Adds the announcement endpoints to the shared API: one reads the list, the other dismisses an
 * entry by its id.
 */
import { api } from "~/services/api";
import { getArray, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

export type Banner = {
  bannerId: string;
  titleText?: string;
  bannerText?: string;
  /** "WARNING", "DANGER", or anything else for information. */
  type: string;
  hasDismiss: boolean;
  callToActionUrl?: string;
  callToActionText?: string;
};

/**
 * The shared tag ties the two together: a dismissal invalidates it, so a mounted list query asks
 * the service again. No cached list is edited by hand.
 */
const bannersApi = api.enhanceEndpoints({ addTagTypes: ["bannersV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getBannersV1: build.query<Banner[], void>({ query: getArray("v1/banners"), providesTags: ["bannersV1"] }),
    postBannersDismissV1: build.mutation<ServiceAnswer, Pick<Banner, "bannerId">>({
      query: post("v1/banners/dismiss"),
      invalidatesTags: ["bannersV1"],
    }),
  }),
});

export const { useGetBannersV1Query, usePostBannersDismissV1Mutation } = bannersApi;
