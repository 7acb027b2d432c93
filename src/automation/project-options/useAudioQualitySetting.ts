/*
 * Reads and writes a project's audio quality and hands both to the card as ready props. A write
 * that succeeds patches the cached answer, and its tag invalidation then fetches the stored value
 * again.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { failureText, isFailedRead } from "~/services/failure";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { useCommand } from "~/ui/writes/useCommand";

type Choice = { value: number; label: string };
export type AudioQualitySettings = { currentValue: number; options: Choice[] };

const audioQualityApi = api.enhanceEndpoints({ addTagTypes: ["orrinAudioqualityV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getOrrinAudioqualityV1: build.query<{ setting?: { value: { current: number; supported?: Choice[] } } }, { deviceId: string }>({
      query: get("v1/orrin/audioquality"),
      providesTags: ["orrinAudioqualityV1"],
    }),
    putOrrinAudioqualityV1: build.mutation<ServiceAnswer, { deviceId: string; setting: { value: number } }>({
      query: put("v1/orrin/audioquality"),
      // The callback names `audioQualityApi` inside that constant's own initializer. This works
      // because it runs later, when a write starts; the written return type keeps type inference
      // from going round in a circle.
      onQueryStarted: ({ deviceId, setting }, mutation): void => {
        // Just `current` is replaced, so the supported options stay as read. An answer without a
        // setting is left alone.
        const choose = patchOne(audioQualityApi.endpoints.getOrrinAudioqualityV1, { deviceId }, (answer) => {
          if (answer.setting) answer.setting.value.current = setting.value;
        });
        patchOnSuccess(mutation, reportedLate(choose));
      },
      invalidatesTags: ["orrinAudioqualityV1"],
    }),
  }),
});

/** The streaming resolution of the project on that controller, in the shape of `AudioQualityCard`'s props. */
export function useAudioQualitySetting(deviceId = "") {
  // An empty `deviceId` skips the read, which lets a caller switch the setting off by passing
  // undefined.
  const read = audioQualityApi.useGetOrrinAudioqualityV1Query(deviceId ? { deviceId } : skipToken, { refetchOnMountOrArgChange: true });
  const [write] = audioQualityApi.usePutOrrinAudioqualityV1Mutation();
  const { run } = useCommand();
  // Undefined before the first answer and after a change of controller, which keeps the select
  // hidden. An answer without `supported` gives an empty list of options.
  const stored = read.currentData?.setting?.value;

  return {
    isAudioQualityLoading: read.isLoading,
    audioQualitySettings: stored && { currentValue: stored.current, options: stored.supported ?? [] },
    /** Present while the setting could not be read. */
    retryAudioQuality: isFailedRead(read) ? read.refetch : undefined,
    // Nothing is changed ahead of the answer, so a refused write needs no rollback: the old value
    // is still in the cache.
    updateAudioQuality: (value: number) =>
      run({
        send: () => write({ deviceId, setting: { value } }).unwrap(),
        failure: (failure) => failureText(failure, "Could not update the audio quality"),
      }),
  };
}
