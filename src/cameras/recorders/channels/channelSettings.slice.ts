import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { CHANNELS_TAG, recorderChannelsApi } from "~/services/slices/oculinChannelsV1.slice";
import { storedRecord } from "~/services/storedRecord";

type ChannelName = { number: number; cameraName: string };
export type RecorderChannelSetting = ChannelName & { status: "online" | "offline" };

const channelSettingsApi = recorderChannelsApi.injectEndpoints({
  endpoints: (build) => ({
    getOculinChannelsettingsV1: build.query<{ channels?: RecorderChannelSetting[] }, { deviceId: string }>({
      query: get("v1/oculin/channelsettings"),
      providesTags: [CHANNELS_TAG],
    }),
    putOculinChannelsettingsV1: build.mutation<ServiceAnswer, { deviceId: string; channels: ChannelName[] }>({
      query: put("v1/oculin/channelsettings"),
      invalidatesTags: [CHANNELS_TAG],
    }),
  }),
});

export const { usePutOculinChannelsettingsV1Mutation } = channelSettingsApi;

export const storedChannelSettings = (deviceId: string) =>
  storedRecord(channelSettingsApi.endpoints.getOculinChannelsettingsV1, { deviceId });
