/*
 * Asks the service to begin a password reset for a username. The caller gets the service's answer
 * from the hook; no cached read is patched.
 */
import { api } from "../api";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export const usersForgotpasswordV1Api = api.enhanceEndpoints({ addTagTypes: ["usersForgotpasswordV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postUsersForgotpasswordV1: build.mutation<ServiceAnswer, { username: string }>({
      query: post("v1/users/forgotpassword"),
      invalidatesTags: ["usersForgotpasswordV1"],
    }),
  }),
});

export const { usePostUsersForgotpasswordV1Mutation } = usersForgotpasswordV1Api;
