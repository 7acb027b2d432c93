import { api } from "../api";
import { get, put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import type { PortConfig } from "./NetworkPort";

export const networkingPortconfigV1Api = api
  .enhanceEndpoints({ addTagTypes: ["networkingPortconfigV1", "networkingPortconfigV2"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getNetworkingPortconfigV1: build.query<PortConfig, { deviceId: string }>({
        query: get("v1/networking/portconfig"),
        providesTags: ["networkingPortconfigV1"],
      }),
      /** The one write, whichever version was read. */
      putNetworkingPortconfigV1: build.mutation<ServiceAnswer, PortConfig & { deviceId: string }>({
        query: put("v1/networking/portconfig"),
        invalidatesTags: ["networkingPortconfigV1", "networkingPortconfigV2"],
      }),
    }),
  });

export const { useGetNetworkingPortconfigV1Query, usePutNetworkingPortconfigV1Mutation } = networkingPortconfigV1Api;
