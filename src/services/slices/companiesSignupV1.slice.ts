/*
 * Sends the sign-up of a new company in a single POST.
 */
import { api } from "../api";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

/**
 * The six strings are required. `cf-turnstile-response` is the name under which Cloudflare
 * Turnstile hands over its token, so the key must keep this spelling.
 */
export type SignUp = Record<"firstName" | "lastName" | "companyName" | "email" | "password" | "zipCode", string> & {
  termsOfServiceId?: number | string;
  privacyPolicyId?: number | string;
  "cf-turnstile-response"?: string;
};

export const companiesSignupV1Api = api.enhanceEndpoints({ addTagTypes: ["companiesSignupV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postCompaniesSignupV1: build.mutation<ServiceAnswer, SignUp>({
      query: post("v1/companies/signup"),
      invalidatesTags: ["companiesSignupV1"],
    }),
  }),
});

export const { usePostCompaniesSignupV1Mutation } = companiesSignupV1Api;
