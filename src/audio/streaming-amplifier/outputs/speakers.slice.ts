/*
 * Reads the speaker settings and writes one gain or one distance at a time. A write patches the
 * cached settings as it starts, so the page shows the new number at once.
 */
import { api } from "~/services/api";
import { optimistically, patchOne, reportedLate } from "~/services/cachePatches";
import { getSetting, type OrrinSetting, putSetting, type SettingWrite } from "../orrinSetting";
import type { DistanceChannel, LevelChannel, OrrinSpeakerSettings } from "./outputSettings";

/**
 * The amount is a `gain` or a `distance`, never both. The channel alone would not tell which,
 * since the surround channels occur in both lists.
 */
type SpeakerChange = { output: number } & ({ channel: LevelChannel; gain: number } | { channel: DistanceChannel; distance: number });

const SPEAKERS = "orrinDeviceIdSettingsSpeakersV1";

const orrinSpeakersApi = api.enhanceEndpoints({ addTagTypes: [SPEAKERS] }).injectEndpoints({
  endpoints: (build) => ({
    getOrrinDeviceIdSettingsSpeakersV1: build.query<OrrinSetting<OrrinSpeakerSettings>, { deviceId: string }>({
      query: getSetting("speakers"),
      providesTags: [SPEAKERS],
    }),
    putOrrinDeviceIdSettingsSpeakersV1: build.mutation<unknown, SettingWrite<SpeakerChange>>({
      queryFn: putSetting("speakers"),
      onQueryStarted({ deviceId, setting: { value: change } }, mutation): void {
        const patch = patchOne(orrinSpeakersApi.endpoints.getOrrinDeviceIdSettingsSpeakersV1, { deviceId }, ({ setting }) => {
          // Only the first speaker set is patched. If the set or one of its maps is missing, the
          // change goes into a fresh object and the cache stays untouched.
          const { gain = {}, distance = {} } = setting.value[0] ?? {};
          if ("gain" in change) gain[change.channel] = change.gain;
          else distance[change.channel] = change.distance;
        });
        optimistically(mutation, reportedLate(patch));
      },
    }),
  }),
});

export const { useGetOrrinDeviceIdSettingsSpeakersV1Query, usePutOrrinDeviceIdSettingsSpeakersV1Mutation } = orrinSpeakersApi;
