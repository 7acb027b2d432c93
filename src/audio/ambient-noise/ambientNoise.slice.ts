import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { OfDevice } from "../aurixRequests";
import type { Reading } from "./readings";

/** `currentZone` is empty while the plate watches none. */
type ZoneMapping = { zones?: { id: number; name: string }[]; currentZone: number | "" };

const ambientNoiseApi = api.enhanceEndpoints({ addTagTypes: ["aurixSplmaptozoneV1", "aurixSpldatareadrateV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getAurixSplreadingsV1: build.query<{ threshold?: number; readings?: Reading[] }, OfDevice>({
      query: get("v1/aurix/splreadings"),
      // The threshold and the length of the history are set with the read rate, for the zone that is watched.
      providesTags: ["aurixSpldatareadrateV1", "aurixSplmaptozoneV1"],
    }),
    getAurixSplmaptozoneV1: build.query<ZoneMapping, OfDevice>({
      query: get("v1/aurix/splmaptozone"),
      providesTags: ["aurixSplmaptozoneV1"],
    }),
    postAurixSplmaptozoneV1: build.mutation<ServiceAnswer, OfDevice & { id: number }>({
      query: post("v1/aurix/splmaptozone"),
      onQueryStarted: ({ deviceId, id: currentZone }, mutation): void =>
        mergeSettings(mutation, ambientNoiseApi.endpoints.getAurixSplmaptozoneV1, { deviceId, currentZone }),
      invalidatesTags: ["aurixSplmaptozoneV1"],
    }),
  }),
});

export const { useGetAurixSplreadingsV1Query, useGetAurixSplmaptozoneV1Query, usePostAurixSplmaptozoneV1Mutation } = ambientNoiseApi;

export const storedZoneMapping = (deviceId: string) => storedRecord(ambientNoiseApi.endpoints.getAurixSplmaptozoneV1, { deviceId });
