/*
 * Adds the two requests for a forgotten password to the shared api and exports their hooks. One
 * asks for a reset by username; the other sends the id of that reset with the new password.
 * Success or failure, each invalidates its own tag.
 */
import { api } from "~/services/api";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

const passwordsApi = api.enhanceEndpoints({ addTagTypes: ["usersForgotpasswordV1", "usersForgotpasswordcompleteV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postUsersForgotpasswordV1: build.mutation<ServiceAnswer, { username: string }>({
      query: post("v1/users/forgotpassword"),
      invalidatesTags: ["usersForgotpasswordV1"],
    }),
    postUsersForgotpasswordcompleteV1: build.mutation<ServiceAnswer, { forgotPasswordId: string; newPassword: string }>({
      query: post("v1/users/forgotpasswordcomplete"),
      invalidatesTags: ["usersForgotpasswordcompleteV1"],
    }),
  }),
});

export const { usePostUsersForgotpasswordV1Mutation, usePostUsersForgotpasswordcompleteV1Mutation } = passwordsApi;
