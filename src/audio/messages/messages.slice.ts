import { api } from "~/services/api";
import { patchOne, patchOnSuccess, refreshLater, reportedLate } from "~/services/cachePatches";
import { del, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { getNamedList, type OfDevice } from "../aurixRequests";

/** `duration` is in milliseconds. */
export type AurixAudioFile = { id: number; name: string; duration: number };

/** `postGapDuration` is the seconds of silence after the file. `duration`, in milliseconds, stands only in answers. */
export type AurixAudioEntity = { order: number; audioFileId: number | null; volume: number; postGapDuration: number; duration?: number };

export type AurixMessage = {
  id: number;
  name: string;
  order: number;
  isActive: boolean;
  /** In seconds, like `postDelay`. */
  preDelay: number;
  postDelay: number;
  /** In dB. */
  ducking: number;
  /** Plays after the first. */
  repeats: number;
  playbackZones: { zoneId: number; name: string; volume: number; enabled: boolean }[];
  audioEntities: AurixAudioEntity[];
};

/** The device numbers a new file itself, and may take up to a minute to list it. */
const FILE_LISTED_MS = [10_000, 60_000];

export const messagesApi = api.enhanceEndpoints({ addTagTypes: ["aurixAudiofilesV1", "aurixMessagesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    fetchAurixAudioFiles: build.query<{ audioFiles: AurixAudioFile[] }, OfDevice>({
      query: getNamedList("v1/aurix/audiofiles", "audioFiles"),
      providesTags: ["aurixAudiofilesV1"],
    }),
    /** The form has the parts `audioFile` and `deviceId`. */
    uploadAurixAudioFile: build.mutation<ServiceAnswer, FormData>({
      query: post("v1/aurix/audiofiles"),
      onQueryStarted(_form, mutation): void {
        for (const delayMs of FILE_LISTED_MS) refreshLater(mutation, ["aurixAudiofilesV1"], delayMs);
      },
      invalidatesTags: ["aurixAudiofilesV1"],
    }),
    deleteAurixAudioFile: build.mutation<ServiceAnswer, OfDevice & { id: number }>({
      query: del("v1/aurix/audiofiles"),
      onQueryStarted({ deviceId, id: deleted }, mutation): void {
        const patch = patchOne(messagesApi.endpoints.fetchAurixAudioFiles, { deviceId }, (answer) => {
          answer.audioFiles = answer.audioFiles.filter(({ id }) => id !== deleted);
        });
        patchOnSuccess(mutation, reportedLate(patch));
      },
      invalidatesTags: ["aurixAudiofilesV1"],
    }),
    fetchAurixMessages: build.query<{ messages: AurixMessage[] }, OfDevice>({
      query: getNamedList("v1/aurix/messages", "messages"),
      providesTags: ["aurixMessagesV1"],
    }),
    saveAurixMessage: build.mutation<ServiceAnswer, OfDevice & AurixMessage>({
      query: ({ audioEntities, ...message }) =>
        post("v1/aurix/messages")({ ...message, audioEntities: audioEntities.map(({ duration, ...entity }) => entity) }),
      invalidatesTags: ["aurixMessagesV1"],
      onQueryStarted({ deviceId, ...message }, mutation): void {
        const patch = patchOne(messagesApi.endpoints.fetchAurixMessages, { deviceId }, ({ messages }) => {
          const place = messages.findIndex(({ id }) => id === message.id);
          messages[place < 0 ? messages.length : place] = message;
        });
        patchOnSuccess(mutation, reportedLate(patch));
      },
    }),
  }),
});

export const {
  useFetchAurixAudioFilesQuery,
  useUploadAurixAudioFileMutation,
  useDeleteAurixAudioFileMutation,
  useFetchAurixMessagesQuery,
  useSaveAurixMessageMutation,
} = messagesApi;

export const storedMessages = (deviceId: string) => storedRecord(messagesApi.endpoints.fetchAurixMessages, { deviceId });

export const storedAudioFiles = (deviceId: string) => storedRecord(messagesApi.endpoints.fetchAurixAudioFiles, { deviceId });
