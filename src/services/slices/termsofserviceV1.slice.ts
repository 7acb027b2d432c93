/*
 * Reads the terms of service as paged HTML texts. As with the privacy policy, one hook reads as
 * soon as it is used and the lazy one when its trigger is called.
 */
import { api } from "../api";
import { getList } from "../requests";
import type { ListQuery, PagedResult } from "../serviceAnswer";

export type TermsOfService = { termsOfServiceId: string; html: string };

/** The current version comes first. */
export const termsofserviceV1Api = api.enhanceEndpoints({ addTagTypes: ["termsofserviceV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getTermsofserviceV1: build.query<PagedResult<TermsOfService>, ListQuery | undefined>({
      query: getList("v1/termsofservice"),
      providesTags: ["termsofserviceV1"],
    }),
  }),
});

export const { useGetTermsofserviceV1Query, useLazyGetTermsofserviceV1Query } = termsofserviceV1Api;
