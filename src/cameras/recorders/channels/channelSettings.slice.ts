/*
 * Adds two mutations for a recorder's channels to `channelReadsApi`: one sends channels with their
 * settings, the other only numbers and names. When a request starts, each hands `patchOnSuccess`
 * the changes that `channelsReported` makes of the sent channels. Both also invalidate the
 * channels tag.
 */
import { patchOnSuccess } from "~/services/cachePatches";
import { put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { CHANNELS_TAG, type RecorderChannelInfo } from "~/services/slices/recorderChannels.slice";
import { type ChannelName, channelReadsApi, channelsReported } from "../channelReads.slice";

/** A recorder keeps only these of what it is sent with a channel. */
const settingsOf = ({
  number,
  name,
  enableRecordingSchedule,
  enableEmailNotifications,
  enablePrivacyMask,
}: RecorderChannelInfo): RecorderChannelInfo => ({ number, name, enableRecordingSchedule, enableEmailNotifications, enablePrivacyMask });

export const { useUpdateRecorderChannelsMutation, usePutOculinChannelsettingsV1Mutation } = channelReadsApi.injectEndpoints({
  endpoints: (build) => ({
    updateRecorderChannels: build.mutation<ServiceAnswer, { deviceId: string; channels: RecorderChannelInfo[] }>({
      query: put("v1/oculin/channels"),
      invalidatesTags: [CHANNELS_TAG],
      // The request carries the channels as they were given; only the patch is cut down to the
      // kept settings.
      onQueryStarted: ({ deviceId, channels }, mutation) =>
        patchOnSuccess(mutation, ...channelsReported(deviceId, channels.map(settingsOf))),
    }),
    putOculinChannelsettingsV1: build.mutation<ServiceAnswer, { deviceId: string; channels: ChannelName[] }>({
      query: put("v1/oculin/channelsettings"),
      invalidatesTags: [CHANNELS_TAG],
      onQueryStarted({ deviceId, channels }, mutation) {
        // This request says `cameraName` where the patch needs `name`: `{ number: 2, cameraName:
        // "Mill" }` becomes `{ number: 2, name: "Mill" }`.
        const names = channels.map(({ number, cameraName }) => ({ number, name: cameraName }));
        patchOnSuccess(mutation, ...channelsReported(deviceId, names));
      },
    }),
  }),
});
