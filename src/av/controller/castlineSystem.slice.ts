/*
 * Adds the endpoints for a controller's system record to the shared RTK Query api. The query
 * provides a tag that both mutations invalidate, so a mounted read is repeated after a write.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import type { CastlineSystemRecord } from "./castlineRecords";

type OfController = { deviceId: string };

const PATH = "v1/castline/system";

/**
 * The tag carries no device id, so a write to one controller also makes the cached records of
 * others stale.
 */
export const castlineSystemApi = api.enhanceEndpoints({ addTagTypes: ["castlineSystemV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getCastlineSystemV1: build.query<CastlineSystemRecord, OfController>({ query: get(PATH), providesTags: ["castlineSystemV1"] }),
    /** @unlinked No screen sends its action through the cache. */
    postCastlineSystemV1: build.mutation<ServiceAnswer, OfController & { action: string }>({
      query: post(PATH),
      invalidatesTags: ["castlineSystemV1"],
    }),
    putCastlineSystemV1: build.mutation<ServiceAnswer, OfController & Partial<CastlineSystemRecord>>({
      query: put(PATH),
      invalidatesTags: ["castlineSystemV1"],
      // The written `void` keeps TypeScript from inferring this type through `castlineSystemApi`,
      // which is still being defined here.
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, castlineSystemApi.endpoints.getCastlineSystemV1, write),
    }),
  }),
});

export const { useGetCastlineSystemV1Query, usePutCastlineSystemV1Mutation } = castlineSystemApi;
