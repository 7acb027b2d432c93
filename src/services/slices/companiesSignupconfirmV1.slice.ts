/*
 * Confirms a sign-up by posting the signUpConfirmId alone; the step carries no e-mail address or
 * password, so the id has to identify the sign-up by itself.
 */
import { api } from "../api";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export const companiesSignupconfirmV1Api = api.enhanceEndpoints({ addTagTypes: ["companiesSignupconfirmV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postCompaniesSignupconfirmV1: build.mutation<ServiceAnswer, { signUpConfirmId: string }>({
      query: post("v1/companies/signupconfirm"),
      invalidatesTags: ["companiesSignupconfirmV1"],
    }),
  }),
});

export const { usePostCompaniesSignupconfirmV1Mutation } = companiesSignupconfirmV1Api;
