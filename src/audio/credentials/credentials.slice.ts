import { api } from "~/services/api";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import type { OfDevice } from "../aurixRequests";

/** The login of the device's own user interface and of its integrations. */
export type AurixCredentials = { username: string; password: string };

export const { useGetAurixCredentialsV1Query, usePostAurixCredentialsV1Mutation } = api
  .enhanceEndpoints({ addTagTypes: ["aurixCredentialsV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getAurixCredentialsV1: build.query<AurixCredentials, OfDevice>({
        query: get("v1/aurix/credentials"),
        providesTags: ["aurixCredentialsV1"],
      }),
      postAurixCredentialsV1: build.mutation<ServiceAnswer, OfDevice & AurixCredentials>({
        query: post("v1/aurix/credentials"),
        invalidatesTags: ["aurixCredentialsV1"],
      }),
    }),
  });
