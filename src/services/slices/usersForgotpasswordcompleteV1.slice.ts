/*
 * Ends a password reset by setting the new password. The `forgotPasswordId` stands for the
 * account, so neither the username nor the old password is sent.
 */
import { api } from "../api";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export const usersForgotpasswordcompleteV1Api = api.enhanceEndpoints({ addTagTypes: ["usersForgotpasswordcompleteV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postUsersForgotpasswordcompleteV1: build.mutation<ServiceAnswer, { forgotPasswordId: string; newPassword: string }>({
      query: post("v1/users/forgotpasswordcomplete"),
      invalidatesTags: ["usersForgotpasswordcompleteV1"],
    }),
  }),
});

export const { usePostUsersForgotpasswordcompleteV1Mutation } = usersForgotpasswordcompleteV1Api;
