import { patchOnSuccess, refreshLater } from "~/services/cachePatches";
import { pollUntilNumbered } from "~/services/pollUntilNumbered";
import { del, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { CHANNELS_TAG } from "~/services/slices/recorderChannels.slice";
import { storedRecord } from "~/services/storedRecord";
import { camerasReported, channelReadsApi, channelsReported, LINKED_CAMERAS_PATH } from "./channelReads.slice";
import {
  availableCameraId,
  type CameraConnection,
  type CameraLogin,
  isCurrentGeneration,
  type LinkedCamera,
  type LinkedCameraData,
  loginForAdding,
} from "./linkedCamera";

/** The password is in base64. Without `channelId` the recorder picks a free channel. */
export type NewLinkedCamera = LinkedCamera & CameraLogin & { protocol?: string; channelId?: number };

/** The password is as typed. What is left out stays as the recorder has it. */
export type LinkedCameraChange = Partial<CameraConnection> & { channelId: string; name?: string; status: string };

type Recorder = { deviceId: string };

/** By then a recorder tells of every change, and so whether a new camera is online. */
const ALL_REPORTED_MS = 60_000;

/** Without a wish the recorder chooses the channel, and no number stands here until it tells. The camera is offline until it is reached. */
function link(data: LinkedCameraData, { name, ipAddress, channelId }: NewLinkedCamera) {
  const camera = data.availableCameras.find((other) => other.name === name && other.ipAddress === ipAddress);
  if (!camera) return;
  data.availableCameras = data.availableCameras.filter((other) => other !== camera);
  data.linkedCameras = [...data.linkedCameras, { ...camera, channelNumber: channelId, status: "offline" }].sort(
    (a, b) => (a.channelNumber ?? 0) - (b.channelNumber ?? 0),
  );
}

function unlink(data: LinkedCameraData, channel: number) {
  const camera = data.linkedCameras.find(({ channelNumber }) => channelNumber === channel);
  if (!camera) return;
  const { channelNumber: _channel, number: _number, status: _status, ...available } = camera;
  data.linkedCameras = data.linkedCameras.filter((other) => other !== camera);
  data.availableCameras.push(available);
}

export const { useGetLinkedCameraDataQuery } = channelReadsApi;

export const pollUntilPlaced = (data?: LinkedCameraData) =>
  pollUntilNumbered(data?.linkedCameras.map(({ channelNumber }) => channelNumber));

/** As `loginForAdding`. A tab that was loaded anew has lost the password of a camera that has just been removed, and reads it again. */
export async function readLoginForAdding(deviceId: string, camera: LinkedCamera, typed?: CameraLogin) {
  const isTyped = typed?.username || typed?.password;
  if (isTyped || camera.defaultPassword || !isCurrentGeneration(camera.protocolType)) return loginForAdding(camera, typed);
  const { availableCameras, linkedCameras } = await storedRecord(channelReadsApi.endpoints.getLinkedCameraData, { deviceId }).read();
  const id = availableCameraId(camera);
  const stored = [...availableCameras, ...linkedCameras].find((other) => availableCameraId(other) === id);
  return loginForAdding(stored ?? camera);
}

export const {
  useUpdateLinkedCameraMutation,
  useUpdateExistingLinkedCameraMutation,
  useDeleteLinkedCameraMutation,
  useRebootLinkedCameraMutation,
} = channelReadsApi.injectEndpoints({
  endpoints: (build) => ({
    /** Adds cameras. */
    updateLinkedCamera: build.mutation<ServiceAnswer, Recorder & { linkedCameras: NewLinkedCamera[] }>({
      query: post(LINKED_CAMERAS_PATH),
      invalidatesTags: [CHANNELS_TAG],
      onQueryStarted({ linkedCameras }, mutation) {
        const linked = camerasReported((data) => {
          for (const camera of linkedCameras) link(data, camera);
        });
        patchOnSuccess(mutation, linked);
        refreshLater(mutation, [CHANNELS_TAG], ALL_REPORTED_MS);
      },
    }),
    updateExistingLinkedCamera: build.mutation<ServiceAnswer, Recorder & LinkedCameraChange>({
      query: put(LINKED_CAMERAS_PATH),
      invalidatesTags: [CHANNELS_TAG],
      onQueryStarted({ deviceId, channelId, name, ipAddress, ipPort, status }, mutation) {
        const number = Number(channelId);
        const connected = camerasReported(({ linkedCameras }) => {
          const camera = linkedCameras.find(({ channelNumber }) => channelNumber === number);
          // A camera that the user saw online is only renamed.
          if (!camera || status === "online") return;
          camera.ipAddress = ipAddress ?? camera.ipAddress;
          camera.port = ipPort ?? camera.port;
        });
        patchOnSuccess(mutation, connected, ...(name ? channelsReported(deviceId, [{ number, name }]) : []));
      },
    }),
    deleteLinkedCamera: build.mutation<ServiceAnswer, Recorder & { channelNumber: number | string }>({
      query: del(LINKED_CAMERAS_PATH),
      invalidatesTags: [CHANNELS_TAG],
      onQueryStarted: ({ channelNumber }, mutation) =>
        patchOnSuccess(
          mutation,
          camerasReported((data) => unlink(data, Number(channelNumber))),
        ),
    }),
    rebootLinkedCamera: build.mutation<ServiceAnswer, Recorder & { channel: number }>({ query: post(`${LINKED_CAMERAS_PATH}/reboot`) }),
  }),
});
