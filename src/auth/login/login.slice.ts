import { api } from "~/services/api";
import { post } from "~/services/requests";

export type LoginResponse = {
  accessToken?: string;
  /** For the feedback board. */
  cannyToken?: string;
  /** "mfa" or "termsOfServiceUpdate"; the service may know further steps. */
  nextActionType?: string;
  /** Sent back with every request of the pending step. Empty or missing: no step is pending, whatever the type says. */
  nextActionId?: string;
  /** The visible tail of the account's phone number. */
  maskedPhoneNumber?: string;
};

export type Credentials = { username: string; password: string };

const loginApi = api.enhanceEndpoints({ addTagTypes: ["usersLoginV1", "usersLoginSsoV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postUsersLoginV1: build.mutation<LoginResponse, Credentials>({
      query: post("v1/users/login"),
      invalidatesTags: ["usersLoginV1"],
    }),
    postUsersLoginSsoV1: build.mutation<LoginResponse, { ssoid: string }>({
      query: post("v1/users/login-sso"),
      invalidatesTags: ["usersLoginSsoV1"],
    }),
  }),
});

export const { usePostUsersLoginV1Mutation, usePostUsersLoginSsoV1Mutation } = loginApi;
