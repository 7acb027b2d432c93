/*
 * Adds the read and the post of Wi-Fi sharing actions to the shared service API, tied together by
 * one cache tag.
 */
import { api } from "~/services/api";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

/**
 * The tag carries no device id, so a post for one controller also refreshes the mounted reads of
 * others.
 */
const qrWifiApi = api.enhanceEndpoints({ addTagTypes: ["keysteadQrwifiV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getKeysteadQrwifiV1: build.query<ServiceAnswer & { actions: string[] }, { deviceId: string }>({
      query: get("v1/keystead/qrwifi"),
      providesTags: ["keysteadQrwifiV1"],
    }),
    postKeysteadQrwifiV1: build.mutation<ServiceAnswer, { deviceId: string; action: string }>({
      query: post("v1/keystead/qrwifi"),
      invalidatesTags: ["keysteadQrwifiV1"],
    }),
  }),
});

export const { useGetKeysteadQrwifiV1Query, usePostKeysteadQrwifiV1Mutation } = qrWifiApi;
