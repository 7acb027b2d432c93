/*
 * Posts a port clear for the given interfaces of one device. The same tags are registered and
 * invalidated, so a port configuration read in either version counts as outdated afterwards.
 */
import { api } from "~/services/api";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

const tags = ["networkingPortclearV1", "networkingPortconfigV1", "networkingPortconfigV2"] as const;

const networkingPortclearV1Api = api.enhanceEndpoints({ addTagTypes: tags }).injectEndpoints({
  endpoints: (build) => ({
    postNetworkingPortclearV1: build.mutation<ServiceAnswer, { deviceId: string; interfaces: string[] }>({
      query: post("v1/networking/portclear"),
      invalidatesTags: tags,
    }),
  }),
});

export const { usePostNetworkingPortclearV1Mutation } = networkingPortclearV1Api;
