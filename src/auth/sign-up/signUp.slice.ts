/*
 * Adds the two sign-up requests to the shared api and exports their hooks: one creates the
 * account, the other confirms it with the id from the mailed link. SignUp is the body of the
 * first.
 */
import { api } from "~/services/api";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

export type SignUp = Record<"firstName" | "lastName" | "companyName" | "email" | "password" | "zipCode", string> & {
  /**
   * Optional, because a sign-up is also sent when a document or its id couldn't be obtained.
   */
  termsOfServiceId?: number | string;
  privacyPolicyId?: number | string;
  "cf-turnstile-response"?: string;
};

const signUpApi = api.enhanceEndpoints({ addTagTypes: ["companiesSignupV1", "companiesSignupconfirmV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postCompaniesSignupV1: build.mutation<ServiceAnswer, SignUp>({
      query: post("v1/companies/signup"),
      invalidatesTags: ["companiesSignupV1"],
    }),
    postCompaniesSignupconfirmV1: build.mutation<ServiceAnswer, { signUpConfirmId: string }>({
      query: post("v1/companies/signupconfirm"),
      invalidatesTags: ["companiesSignupconfirmV1"],
    }),
  }),
});

export const { usePostCompaniesSignupV1Mutation, usePostCompaniesSignupconfirmV1Mutation } = signUpApi;
