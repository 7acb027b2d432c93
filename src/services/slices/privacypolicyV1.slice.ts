/*
 * Reads the privacy policy as paged HTML texts. It offers two hooks: one reads as soon as a
 * component uses it, the lazy one waits until its trigger is called.
 */
import { api } from "../api";
import { getList } from "../requests";
import type { ListQuery, PagedResult } from "../serviceAnswer";

export type PrivacyPolicy = { privacyPolicyId: string; html: string };

/** The current version comes first. */
export const privacypolicyV1Api = api.enhanceEndpoints({ addTagTypes: ["privacypolicyV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getPrivacypolicyV1: build.query<PagedResult<PrivacyPolicy>, ListQuery | undefined>({
      query: getList("v1/privacypolicy"),
      providesTags: ["privacypolicyV1"],
    }),
  }),
});

export const { useGetPrivacypolicyV1Query, useLazyGetPrivacypolicyV1Query } = privacypolicyV1Api;
