/*
 * Adds cached reads of the terms of service and the privacy policies to the app's shared API. Both
 * answer with a page of a list, so a reader who wants the current document takes the first item.
 */
import { api } from "~/services/api";
import { getList } from "~/services/requests";
import type { ListQuery, PagedResult } from "~/services/serviceAnswer";

export type TermsOfService = { termsOfServiceId: string; html: string };

export type PrivacyPolicy = { privacyPolicyId: string; html: string };

/** Of either document the current version comes first. */
const termsApi = api.enhanceEndpoints({ addTagTypes: ["termsofserviceV1", "privacypolicyV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getTermsofserviceV1: build.query<PagedResult<TermsOfService>, ListQuery | undefined>({
      query: getList("v1/termsofservice"),
      providesTags: ["termsofserviceV1"],
    }),
    getPrivacypolicyV1: build.query<PagedResult<PrivacyPolicy>, ListQuery | undefined>({
      query: getList("v1/privacypolicy"),
      providesTags: ["privacypolicyV1"],
    }),
  }),
});

/**
 * The plain hooks read as soon as a component mounts; the lazy ones wait until their trigger is
 * called.
 */
export const { useGetTermsofserviceV1Query, useLazyGetTermsofserviceV1Query, useGetPrivacypolicyV1Query, useLazyGetPrivacypolicyV1Query } =
  termsApi;
