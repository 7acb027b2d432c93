import { type CachePatch, patchAll, patchOne, reportedLate } from "~/services/cachePatches";
import { get } from "~/services/requests";
import { CHANNELS_TAG, type RecorderChannelInfo, recorderChannelsApi } from "~/services/slices/recorderChannels.slice";
import { storedRecord } from "~/services/storedRecord";
import type { LinkedCameraData } from "./linkedCamera";

type Recorder = { deviceId: string };

export type ChannelName = { number: number; cameraName: string };
export type RecorderChannelSetting = ChannelName & { status: "online" | "offline" };

export const LINKED_CAMERAS_PATH = "v1/oculin/linkedcameras";

export const channelReadsApi = recorderChannelsApi.injectEndpoints({
  endpoints: (build) => ({
    getLinkedCameraData: build.query<LinkedCameraData, Recorder & { fisheyeFeature?: boolean }>({
      query: get(LINKED_CAMERAS_PATH),
      transformResponse: (answer: Partial<LinkedCameraData>) => ({
        numberOfChannels: answer.numberOfChannels ?? 0,
        linkedCameras: answer.linkedCameras ?? [],
        availableCameras: answer.availableCameras ?? [],
        autoclaimedDevices: answer.autoclaimedDevices ?? [],
        isPackageDetectionEnabled: answer.isPackageDetectionEnabled ?? false,
      }),
      providesTags: [CHANNELS_TAG],
      // The answer holds passwords, and notices that are meant to be shown once.
      keepUnusedDataFor: 0,
    }),
    getOculinChannelsettingsV1: build.query<{ channels?: RecorderChannelSetting[] }, Recorder>({
      query: get("v1/oculin/channelsettings"),
      providesTags: [CHANNELS_TAG],
    }),
  }),
});
const { getRecorderChannels, getLinkedCameraData, getOculinChannelsettingsV1 } = channelReadsApi.endpoints;

export const storedChannelSettings = (deviceId: string) => storedRecord(getOculinChannelsettingsV1, { deviceId });

/** What the recorder will tell of its cameras. Only the open one's are kept. */
export function camerasReported(change: (data: LinkedCameraData) => void): CachePatch {
  const patch = patchAll(getLinkedCameraData, (data) => {
    change(data);
    // They have been shown, and would be again.
    data.autoclaimedDevices = [];
  });
  return reportedLate(patch, { itemKey: ["macAddress subChannelId"] });
}

type ChannelChange = Pick<RecorderChannelInfo, "number"> & Partial<RecorderChannelInfo>;

/** Three paths write a channel's name, and all three read it: whichever is asked next must not bring the old one back. */
export function channelsReported(deviceId: string, changes: ChannelChange[]): CachePatch[] {
  const changeOf = (channel?: number) => changes.find(({ number }) => number === channel);
  return [
    reportedLate(
      patchOne(getRecorderChannels, { deviceId }, ({ channels }) => {
        for (const channel of channels) Object.assign(channel, changeOf(channel.number));
      }),
    ),
    reportedLate(
      patchOne(getOculinChannelsettingsV1, { deviceId }, ({ channels = [] }) => {
        for (const channel of channels) channel.cameraName = changeOf(channel.number)?.name ?? channel.cameraName;
      }),
    ),
    camerasReported(({ linkedCameras }) => {
      for (const camera of linkedCameras) camera.name = changeOf(camera.channelNumber)?.name ?? camera.name;
    }),
  ];
}
