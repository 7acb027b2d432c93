import { api } from "../api";
import { getListUnder } from "../requests";
import { storedRecord } from "../storedRecord";

export type RecorderChannelInfo = {
  number: number;
  name: string;
  /** The recorder's words for the channel's state. */
  desc?: string;
  isConnected?: boolean;
  resolution?: string;
  macAddress?: string;
  ipAddress?: string;
  /** The camera's, where the service knows it. */
  deviceId?: string;
  isClaimed?: boolean;
  enableRecordingSchedule?: boolean;
  enableEmailNotifications?: boolean;
  enablePrivacyMask?: boolean;
};

export const RECORDER_CHANNELS_PATH = "/v1/oculin/channels";

/** Every read that tells of a recorder's channels has this tag, so that a change by one path shows in all. */
export const CHANNELS_TAG = "oculinChannelsV1";

export const recorderChannelsApi = api.enhanceEndpoints({ addTagTypes: [CHANNELS_TAG] }).injectEndpoints({
  endpoints: (build) => ({
    getRecorderChannels: build.query<{ channels: RecorderChannelInfo[] }, { deviceId: string }>({
      query: getListUnder("channels")("v1/oculin/channels"),
      providesTags: [CHANNELS_TAG],
    }),
  }),
});

export const { useGetRecorderChannelsQuery } = recorderChannelsApi;

export const storedRecorderChannels = (deviceId: string) => storedRecord(recorderChannelsApi.endpoints.getRecorderChannels, { deviceId });
