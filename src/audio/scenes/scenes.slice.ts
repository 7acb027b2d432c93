import { api } from "~/services/api";
import { getNamedList, type OfDevice } from "../aurixRequests";
import type { AurixScene } from "./scene";

export const scenesApi = api.enhanceEndpoints({ addTagTypes: ["aurixScenesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    fetchAurixScenes: build.query<{ scenes: AurixScene[] }, OfDevice>({
      query: getNamedList("v1/aurix/scenes", "scenes"),
      providesTags: ["aurixScenesV1"],
    }),
  }),
});
