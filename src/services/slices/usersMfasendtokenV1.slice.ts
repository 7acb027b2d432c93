import { api } from "../api";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

/** Without a method the service sends the code the way the account prefers. */
type CodeRequest = { nextActionId: string; method?: "TEXT" | "EMAIL"; "cf-turnstile-response"?: string };

export const usersMfasendtokenV1Api = api.enhanceEndpoints({ addTagTypes: ["usersMfasendtokenV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postUsersMfasendtokenV1: build.mutation<ServiceAnswer, CodeRequest>({
      query: post("v1/users/mfasendtoken"),
      invalidatesTags: ["usersMfasendtokenV1"],
    }),
  }),
});

export const { usePostUsersMfasendtokenV1Mutation } = usersMfasendtokenV1Api;
