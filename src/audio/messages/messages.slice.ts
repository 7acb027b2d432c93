/*
 * Defines the requests for a device's audio files and messages and keeps the cached lists in step
 * with writes. Each mutation prepares a patch of the cached list for when it succeeds, and
 * invalidates the tag of that list. Files and messages differ in who numbers them: a new file has
 * no id until the device gives one, so `useAudioFiles` polls for it, while a message is sent with
 * its id and is placed in the list by it.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, refreshLater, reportedLate } from "~/services/cachePatches";
import { pollUntilNumbered } from "~/services/pollUntilNumbered";
import { del, getListUnder, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { withLists } from "~/services/withLists";
import type { OfDevice } from "../aurixRequests";

/** `duration` is in milliseconds. The device gives it, and the `id`, to a new file. */
export type AurixAudioFile = { id?: number; name: string; duration?: number };

/** `postGapDuration` is the seconds of silence after the file. `duration`, in milliseconds, stands only in answers. */
export type AurixAudioEntity = { order: number; audioFileId: number | null; volume: number; postGapDuration: number; duration?: number };

/**
 * The sender chooses the `id`; `toMessage` takes the highest one plus one. A record that is
 * inactive, unnamed and without audio entities counts as deleted and is hidden by
 * `withoutCleared`.
 */
export type AurixMessage = {
  id: number;
  name: string;
  order?: number;
  isActive?: boolean;
  /** In seconds, like `postDelay`. */
  preDelay?: number;
  postDelay?: number;
  /** In dB. */
  ducking?: number;
  /** Plays after the first. */
  repeats?: number;
  /**
   * Holds zones that are switched off as well, told apart by `enabled`.
   */
  playbackZones: { zoneId: number; name: string; volume: number; enabled: boolean }[];
  audioEntities: AurixAudioEntity[];
};

type MessageList = { messages: AurixMessage[] };

const FILES_REPORT = { itemKey: ["id", "name"] };
/**
 * One minute.
 */
const REPORT_MS = 60_000;

/**
 * The tag types are added first because the endpoints below name them. The endpoints join the
 * shared `api` and so use its cache.
 */
export const messagesApi = api.enhanceEndpoints({ addTagTypes: ["aurixAudiofilesV1", "aurixMessagesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    fetchAurixAudioFiles: build.query<{ audioFiles: AurixAudioFile[] }, OfDevice>({
      query: getListUnder("audioFiles")("v1/aurix/audiofiles"),
      providesTags: ["aurixAudiofilesV1"],
    }),
    /** The form has the parts `audioFile` and `deviceId`. */
    uploadAurixAudioFile: build.mutation<ServiceAnswer, FormData>({
      query: post("v1/aurix/audiofiles"),
      // The explicit return type keeps the inferred type of `messagesApi` from depending on a body
      // that uses `messagesApi` itself.
      onQueryStarted(form, mutation): void {
        // Has to equal the `deviceId` the list was queried with, since the query argument selects
        // the cache entry to patch.
        const deviceId = String(form.get("deviceId"));
        const { name } = form.get("audioFile") as File;
        const patch = patchOne(messagesApi.endpoints.fetchAurixAudioFiles, { deviceId }, ({ audioFiles }) => {
          // The entry has no id yet, which makes the list show it as still being added and starts
          // the polling in `useAudioFiles`. A listed name is not added twice, because rows without
          // an id use the name as their key.
          if (!audioFiles.some((file) => file.name === name)) audioFiles.push({ name });
        });
        patchOnSuccess(mutation, reportedLate(patch, FILES_REPORT));
        // A namesake of a listed file has no place in the list until the device reports it.
        refreshLater(mutation, ["aurixAudiofilesV1"], REPORT_MS);
      },
      invalidatesTags: ["aurixAudiofilesV1"],
    }),
    deleteAurixAudioFile: build.mutation<ServiceAnswer, OfDevice & { id: number }>({
      query: del("v1/aurix/audiofiles"),
      onQueryStarted({ deviceId, id: deleted }, mutation): void {
        const patch = patchOne(messagesApi.endpoints.fetchAurixAudioFiles, { deviceId }, (answer) => {
          // Files that have no id yet stay, as undefined differs from the deleted id.
          answer.audioFiles = answer.audioFiles.filter(({ id }) => id !== deleted);
        });
        patchOnSuccess(mutation, reportedLate(patch, FILES_REPORT));
      },
      invalidatesTags: ["aurixAudiofilesV1"],
    }),
    fetchAurixMessages: build.query<MessageList, OfDevice>({
      query: getListUnder("messages")("v1/aurix/messages"),
      // Both lists go through `withLists` because readers such as `playTimeMs` use them without a
      // check for missing values.
      transformResponse: (answer: MessageList) => ({
        ...answer,
        messages: answer.messages.map((message) => withLists(message, "playbackZones", "audioEntities")),
      }),
      providesTags: ["aurixMessagesV1"],
    }),
    saveAurixMessage: build.mutation<ServiceAnswer, OfDevice & AurixMessage>({
      // `duration` is removed from what is sent only. The patch below keeps it, so the grid can
      // show the play time before the list is read again.
      query: ({ audioEntities, ...message }) =>
        post("v1/aurix/messages")({ ...message, audioEntities: audioEntities.map(({ duration, ...entity }) => entity) }),
      invalidatesTags: ["aurixMessagesV1"],
      // `deviceId` is split off so that it does not end up in the cached message.
      onQueryStarted({ deviceId, ...message }, mutation): void {
        const patch = patchOne(messagesApi.endpoints.fetchAurixMessages, { deviceId }, ({ messages }) => {
          const place = messages.findIndex(({ id }) => id === message.id);
          // A known id is replaced in place and an unknown one appended: in a list of three, a
          // `place` of -1 writes to index 3. A cleared message replaces its record in the same
          // way.
          messages[place < 0 ? messages.length : place] = message;
        });
        patchOnSuccess(mutation, reportedLate(patch));
      },
    }),
  }),
});

export const { useUploadAurixAudioFileMutation, useDeleteAurixAudioFileMutation, useFetchAurixMessagesQuery, useSaveAurixMessageMutation } =
  messagesApi;

/** Reads until all files are numbered. */
export function useAudioFiles(deviceId: string) {
  const read = messagesApi.useFetchAurixAudioFilesQuery({ deviceId });
  // Gets undefined for each file without an id. A falsy result means that no polling is needed.
  const pollingInterval = pollUntilNumbered(read.currentData?.audioFiles.map(({ id }) => id));
  // A second subscription to the same cache entry, there only to poll. The first call cannot do
  // it, as the interval is derived from its result.
  messagesApi.useFetchAurixAudioFilesQuery({ deviceId }, { skip: !pollingInterval, pollingInterval });
  // Reads made while polling are not reported as fetching, or the list would give way to the
  // spinner at each one.
  return { ...read, isFetching: read.isFetching && !pollingInterval };
}

/**
 * Takes the same `{ deviceId }` argument as the query hook, so both refer to one cache entry.
 */
export const storedMessages = (deviceId: string) => storedRecord(messagesApi.endpoints.fetchAurixMessages, { deviceId });

export const storedAudioFiles = (deviceId: string) => storedRecord(messagesApi.endpoints.fetchAurixAudioFiles, { deviceId });
