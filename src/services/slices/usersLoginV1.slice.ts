/*
 * Signs in with username and password. Nothing here keeps the answer's token or follows its next
 * action; both are left to the caller.
 */
import { api } from "../api";
import { post } from "../requests";
import type { LoginResponse } from "./LoginResponse";

export type Credentials = { username: string; password: string };

export const usersLoginV1Api = api.enhanceEndpoints({ addTagTypes: ["usersLoginV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postUsersLoginV1: build.mutation<LoginResponse, Credentials>({
      query: post("v1/users/login"),
      invalidatesTags: ["usersLoginV1"],
    }),
  }),
});

export const { usePostUsersLoginV1Mutation } = usersLoginV1Api;
