/*
 * Reads and saves the device's remote record through two endpoints added to the shared `api`. A
 * save posts the whole record, passes its settings on for the cached one, and invalidates the tag
 * so that a record in use is read again. `storedRemote` ties the read to one device for callers
 * that change the record on the basis of a fresh copy.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { withLists } from "~/services/withLists";
import type { OfDevice } from "../aurixRequests";

/** The trigger input of the device. */
export type AurixRemote = {
  enabled: boolean;
  /** The trigger's present state, which is only shown. */
  active: boolean;
  inverted: boolean;
  /**
   * Decides which of the next three ids counts: 0 the message, 1 the source, 2 the scene.
   */
  action: number;
  messageToPlay: number;
  sourceToPlay: number;
  sceneToRun: number;
  /** 0: the zone's current volume, 1: an absolute one. */
  volumeType: number;
  /** `id` is the zone's; `volume` runs from -80 to 0 dB. */
  playbackOptions: { id: number; name: string; volume: number; isMuted: boolean }[];
};

export const remoteApi = api.enhanceEndpoints({ addTagTypes: ["aurixRemoteV1"] }).injectEndpoints({
  endpoints: (build) => ({
    fetchAurixRemote: build.query<AurixRemote, OfDevice>({
      query: get("v1/aurix/remote"),
      transformResponse: (remote: AurixRemote) => withLists(remote, "playbackOptions"),
      providesTags: ["aurixRemoteV1"],
    }),
    saveAurixRemote: build.mutation<ServiceAnswer, OfDevice & AurixRemote>({
      query: post("v1/aurix/remote"),
      // `active` is reported by the device and may be outdated in what was sent, so it is kept out
      // of the cached record.
      onQueryStarted: ({ active: _state, ...settings }, mutation): void =>
        mergeSettings(mutation, remoteApi.endpoints.fetchAurixRemote, settings),
      invalidatesTags: ["aurixRemoteV1"],
    }),
  }),
});

export const { useFetchAurixRemoteQuery, useSaveAurixRemoteMutation } = remoteApi;

export const storedRemote = (deviceId: string) => storedRecord(remoteApi.endpoints.fetchAurixRemote, { deviceId });
