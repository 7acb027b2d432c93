/*
 * Adds a password check to the shared `api`. As a mutation it asks the service at each call, where
 * a query could answer an equal password from its cache.
 */
import { api } from "../api";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export const usersValidatepasswordV1Api = api.enhanceEndpoints({ addTagTypes: ["usersValidatepasswordV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postUsersValidatepasswordV1: build.mutation<ServiceAnswer, { password: string }>({
      query: post("v1/users/validatepassword"),
      invalidatesTags: ["usersValidatepasswordV1"],
    }),
  }),
});

export const { usePostUsersValidatepasswordV1Mutation } = usersValidatepasswordV1Api;
