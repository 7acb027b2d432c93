/*
 * Sends the code that confirms a change of the two-factor settings. It comes after the post of
 * that change, which waits for this code.
 */
import { api } from "../api";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export const usersMfaconfirmsettingsV1Api = api.enhanceEndpoints({ addTagTypes: ["usersMfaconfirmsettingsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postUsersMfaconfirmsettingsV1: build.mutation<ServiceAnswer, { mfaCode: string }>({
      query: post("v1/users/mfaconfirmsettings"),
      invalidatesTags: ["usersMfaconfirmsettingsV1"],
    }),
  }),
});

export const { usePostUsersMfaconfirmsettingsV1Mutation } = usersMfaconfirmsettingsV1Api;
