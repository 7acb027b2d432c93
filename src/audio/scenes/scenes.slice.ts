import { api } from "~/services/api";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { getNamedList, type OfDevice } from "../aurixRequests";
import type { AurixScene } from "./scene";

export const scenesApi = api.enhanceEndpoints({ addTagTypes: ["aurixScenesV1", "aurixRunsceneV1", "aurixZonesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    fetchAurixScenes: build.query<{ scenes: AurixScene[] }, OfDevice>({
      query: getNamedList("v1/aurix/scenes", "scenes"),
      providesTags: ["aurixScenesV1"],
    }),
    postAurixRunsceneV1: build.mutation<ServiceAnswer, OfDevice & { id: number }>({
      query: post("v1/aurix/runscene"),
      invalidatesTags: ["aurixRunsceneV1", "aurixZonesV1"],
    }),
  }),
});

export const { useFetchAurixScenesQuery, usePostAurixRunsceneV1Mutation } = scenesApi;
