/*
 * Signs in with an `ssoid`. The answer has the same type as that of the password login, so callers
 * can handle both alike.
 */
import { api } from "../api";
import { post } from "../requests";
import type { LoginResponse } from "./LoginResponse";

export const usersLoginSsoV1Api = api.enhanceEndpoints({ addTagTypes: ["usersLoginSsoV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postUsersLoginSsoV1: build.mutation<LoginResponse, { ssoid: string }>({
      query: post("v1/users/login-sso"),
      invalidatesTags: ["usersLoginSsoV1"],
    }),
  }),
});

export const { usePostUsersLoginSsoV1Mutation } = usersLoginSsoV1Api;
