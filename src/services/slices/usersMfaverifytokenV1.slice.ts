/*
 * Checks the two-factor code during a sign-in. `nextActionId` ties the code to the sign-in that
 * asked for it, and the answer can bring an access token, a further action and a `deviceToken`.
 */
import { api } from "../api";
import { post } from "../requests";
import type { LoginResponse } from "./LoginResponse";

export type MfaVerifyResponse = Pick<LoginResponse, "accessToken" | "nextActionType" | "nextActionId"> & { deviceToken?: string };

export const usersMfaverifytokenV1Api = api.enhanceEndpoints({ addTagTypes: ["usersMfaverifytokenV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postUsersMfaverifytokenV1: build.mutation<MfaVerifyResponse, { nextActionId: string; mfaCode: string; rememberDevice: boolean }>({
      query: post("v1/users/mfaverifytoken"),
      invalidatesTags: ["usersMfaverifytokenV1"],
    }),
  }),
});

export const { usePostUsersMfaverifytokenV1Mutation } = usersMfaverifytokenV1Api;
