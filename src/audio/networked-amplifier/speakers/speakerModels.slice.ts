/*
 * Adds three endpoints to the shared API: the catalog of speaker models, the model set on one
 * channel, and a write that sets one model on several channels. The write also hands over a patch
 * for the cached reading of each channel it names.
 */
import { api } from "~/services/api";
import { optimistically, patchOne, reportedLate } from "~/services/cachePatches";
import { get, getListUnder, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import type { EndpointAddress } from "../ampRecords";

export type SpeakerModel = { brand: string; speakerName: string };

type SpeakerChoice = EndpointAddress & SpeakerModel & { channelIds: number[]; family: string };

const CHANNEL_SPEAKER = "v1/castline/channelspeaker";

const speakerModelsApi = api.injectEndpoints({
  endpoints: (build) => ({
    getSpeakerCatalog: build.query<{ speakers: SpeakerModel[] }, void>({
      query: getListUnder("speakers")("v1/castline/speakers"),
    }),
    getChannelSpeaker: build.query<Partial<SpeakerModel>, EndpointAddress & { channelId: number }>({
      query: get(CHANNEL_SPEAKER),
      keepUnusedDataFor: 0,
    }),
    setChannelSpeaker: build.mutation<ServiceAnswer, SpeakerChoice>({
      query: put(CHANNEL_SPEAKER),
      onQueryStarted({ deviceId, endpointId, channelIds, brand, speakerName }, mutation): void {
        // The cache keeps one answer per address and channel, so channelIds [3, 4] needs two
        // patches. Each is addressed with the same three fields as the argument of
        // getChannelSpeaker, or it would miss the entry that the screen reads.
        const patches = channelIds.map((channelId) =>
          reportedLate(
            patchOne(speakerModelsApi.endpoints.getChannelSpeaker, { deviceId, endpointId, channelId }, (speaker) => {
              Object.assign(speaker, { brand, speakerName });
            }),
          ),
        );
        optimistically(mutation, ...patches);
      },
    }),
  }),
});

export const { useGetSpeakerCatalogQuery, useGetChannelSpeakerQuery, useSetChannelSpeakerMutation } = speakerModelsApi;
