/*
 * Adds three POST mutations to the shared api: one checks the account password, one saves the
 * two-factor settings or turns them off, and one confirms the test code. Each sends its argument
 * as the request and yields a ServiceAnswer, and components reach them through the exported hooks.
 */
import { api } from "~/services/api";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import type { TwoFactorMethod } from "~/services/slices/user.slice";

/** Turning two-factor off takes effect at once. Any other change sends a test code and waits for its confirmation. */
export type TwoFactorUpdate = { enabled: boolean; method: TwoFactorMethod; phoneNumber?: string; "cf-turnstile-response"?: string };

/**
 * Each mutation invalidates only its own tag. A cached read that provides none of these three is
 * not fetched again after a change, so callers must update such reads themselves.
 */
const twoFactorApi = api
  .enhanceEndpoints({ addTagTypes: ["usersValidatepasswordV1", "usersMfaupdatesettingsV1", "usersMfaconfirmsettingsV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      postUsersValidatepasswordV1: build.mutation<ServiceAnswer, { password: string }>({
        query: post("v1/users/validatepassword"),
        invalidatesTags: ["usersValidatepasswordV1"],
      }),
      postUsersMfaupdatesettingsV1: build.mutation<ServiceAnswer, TwoFactorUpdate>({
        query: post("v1/users/mfaupdatesettings"),
        invalidatesTags: ["usersMfaupdatesettingsV1"],
      }),
      postUsersMfaconfirmsettingsV1: build.mutation<ServiceAnswer, { mfaCode: string }>({
        query: post("v1/users/mfaconfirmsettings"),
        invalidatesTags: ["usersMfaconfirmsettingsV1"],
      }),
    }),
  });

export const { usePostUsersValidatepasswordV1Mutation, usePostUsersMfaupdatesettingsV1Mutation, usePostUsersMfaconfirmsettingsV1Mutation } =
  twoFactorApi;
