import { type CachePatch, patchAll, patchOne, reportedLate } from "~/services/cachePatches";
import { get, getListUnder } from "~/services/requests";
import { CHANNELS_TAG, type RecorderChannelInfo, recorderChannelsApi } from "~/services/slices/recorderChannels.slice";
import { storedRecord } from "~/services/storedRecord";
import { getOculinPushnotificationsV1 } from "../push/pushNotifications.slice";
import type { LinkedCameraData } from "./linkedCamera";

type Recorder = { deviceId: string };

export type ChannelName = { number: number; cameraName: string };
/** `status` is "online", "offline" or a word of newer firmware. */
export type RecorderChannelSetting = ChannelName & { status?: string };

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
    getOculinChannelsettingsV1: build.query<{ channels: RecorderChannelSetting[] }, Recorder>({
      query: getListUnder("channels")("v1/oculin/channelsettings"),
      providesTags: [CHANNELS_TAG],
    }),
  }),
});
const { getRecorderChannels, getLinkedCameraData, getOculinChannelsettingsV1 } = channelReadsApi.endpoints;

export const storedChannelSettings = (deviceId: string) => storedRecord(getOculinChannelsettingsV1, { deviceId });

const CAMERA_KEY = { itemKey: ["macAddress subChannelId"] };

/** What the recorder will tell of its cameras. Only the open one's are kept. */
export function camerasReported(change: (data: LinkedCameraData) => void): CachePatch {
  const patch = patchAll(getLinkedCameraData, (data) => {
    change(data);
    // They have been shown, and would be again.
    data.autoclaimedDevices = [];
  });
  return reportedLate(patch, CAMERA_KEY);
}

type ChannelChange = Pick<RecorderChannelInfo, "number"> & Partial<RecorderChannelInfo>;

/** Either generation of the list, which is rarely open when a name is written. Read unasked, it would lose its notices. */
function namesReported(deviceId: string, nameOf: (channel?: number) => string | undefined): CachePatch[] {
  const readers = [{ deviceId }, { deviceId, fisheyeFeature: true }, { deviceId, fisheyeFeature: false }];
  return readers.map((reader) => {
    const patch = patchOne(getLinkedCameraData, reader, ({ linkedCameras }) => {
      for (const camera of linkedCameras) camera.name = nameOf(camera.channelNumber) ?? camera.name;
    });
    return reportedLate(patch, { ...CAMERA_KEY, awaitsReader: true });
  });
}

/** Three paths write a channel's name, and more read it: whichever is asked next must not bring the old one back. */
export function channelsReported(deviceId: string, changes: ChannelChange[]): CachePatch[] {
  const changeOf = (channel?: number) => changes.find(({ number }) => number === channel);
  return [
    reportedLate(
      patchOne(getRecorderChannels, { deviceId }, ({ channels }) => {
        for (const channel of channels) Object.assign(channel, changeOf(channel.number));
      }),
    ),
    reportedLate(
      patchOne(getOculinChannelsettingsV1, { deviceId }, ({ channels }) => {
        for (const channel of channels) channel.cameraName = changeOf(channel.number)?.name ?? channel.cameraName;
      }),
    ),
    reportedLate(
      patchOne(getOculinPushnotificationsV1, { deviceId }, ({ pushNotifications }) => {
        for (const record of pushNotifications) record.cameraName = changeOf(record.channelId)?.name ?? record.cameraName;
      }),
    ),
    ...namesReported(deviceId, (channel) => changeOf(channel)?.name),
  ];
}
