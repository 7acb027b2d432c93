/*
 * Adds the two requests of the two-factor step, sending a code and verifying it, to the shared API
 * and exports their hooks.
 */
import { api } from "~/services/api";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import type { LoginResponse } from "../login/login.slice";

/** Without a method the service sends the code the way the account prefers. */
type CodeRequest = { nextActionId: string; method?: "TEXT" | "EMAIL"; "cf-turnstile-response"?: string };

/**
 * Every field is optional: a reply may name a further step and bring no token, so callers must
 * check before storing.
 */
export type MfaVerifyResponse = Pick<LoginResponse, "accessToken" | "nextActionType" | "nextActionId"> & { deviceToken?: string };

/**
 * The tag types are declared before the endpoints are injected, because invalidatesTags accepts
 * only tags known to the API.
 */
const mfaApi = api.enhanceEndpoints({ addTagTypes: ["usersMfasendtokenV1", "usersMfaverifytokenV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postUsersMfasendtokenV1: build.mutation<ServiceAnswer, CodeRequest>({
      query: post("v1/users/mfasendtoken"),
      invalidatesTags: ["usersMfasendtokenV1"],
    }),
    postUsersMfaverifytokenV1: build.mutation<MfaVerifyResponse, { nextActionId: string; mfaCode: string; rememberDevice: boolean }>({
      query: post("v1/users/mfaverifytoken"),
      invalidatesTags: ["usersMfaverifytokenV1"],
    }),
  }),
});

export const { usePostUsersMfasendtokenV1Mutation, usePostUsersMfaverifytokenV1Mutation } = mfaApi;
