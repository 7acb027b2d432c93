import { api } from "../api";
import { put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export const locationsTakeoverfinishV1Api = api.enhanceEndpoints({ addTagTypes: ["locationsTakeoverfinishV1"] }).injectEndpoints({
  endpoints: (build) => ({
    putLocationsTakeoverfinishV1: build.mutation<ServiceAnswer, { locationId: string; fromLocationIds: string[] }>({
      query: put("v1/locations/takeoverfinish"),
      invalidatesTags: ["locationsTakeoverfinishV1"],
    }),
  }),
});

export const { usePutLocationsTakeoverfinishV1Mutation } = locationsTakeoverfinishV1Api;
