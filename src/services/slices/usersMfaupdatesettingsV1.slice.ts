import { api } from "../api";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import type { TwoFactorMethod } from "./usersPreferencesV1.slice";

/** Turning two-factor off takes effect at once. Any other change sends a test code and waits for its confirmation. */
export type TwoFactorUpdate = { enabled: boolean; method: TwoFactorMethod; phoneNumber?: string; "cf-turnstile-response"?: string };

export const usersMfaupdatesettingsV1Api = api.enhanceEndpoints({ addTagTypes: ["usersMfaupdatesettingsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postUsersMfaupdatesettingsV1: build.mutation<ServiceAnswer, TwoFactorUpdate>({
      query: post("v1/users/mfaupdatesettings"),
      invalidatesTags: ["usersMfaupdatesettingsV1"],
    }),
  }),
});

export const { usePostUsersMfaupdatesettingsV1Mutation } = usersMfaupdatesettingsV1Api;
