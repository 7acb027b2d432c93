import { del, get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { CHANNELS_TAG, recorderChannelsApi } from "~/services/slices/oculinChannelsV1.slice";
import type { CameraLogin, LinkedCamera, LinkedCameraData } from "./linkedCamera";

/** The password is in base64. Without `channelId` the recorder picks a free channel. */
export type NewLinkedCamera = LinkedCamera & CameraLogin & { protocol?: string; channelId?: number };

/** The password is as typed. Without `name` the camera keeps its own. */
export type LinkedCameraChange = CameraLogin & { channelId: string; ipAddress: string; ipPort: number; name?: string; status: string };

type Recorder = { deviceId: string };

const PATH = "v1/oculin/linkedcameras";

export const {
  useGetLinkedCameraDataQuery,
  useUpdateLinkedCameraMutation,
  useUpdateExistingLinkedCameraMutation,
  useDeleteLinkedCameraMutation,
  useRebootLinkedCameraMutation,
} = recorderChannelsApi.injectEndpoints({
  endpoints: (build) => ({
    getLinkedCameraData: build.query<LinkedCameraData, Recorder & { fisheyeFeature?: boolean }>({
      query: get(PATH),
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
    /** Adds cameras. */
    updateLinkedCamera: build.mutation<ServiceAnswer, Recorder & { linkedCameras: NewLinkedCamera[] }>({
      query: post(PATH),
      invalidatesTags: [CHANNELS_TAG],
    }),
    updateExistingLinkedCamera: build.mutation<ServiceAnswer, Recorder & LinkedCameraChange>({
      query: put(PATH),
      invalidatesTags: [CHANNELS_TAG],
    }),
    deleteLinkedCamera: build.mutation<ServiceAnswer, Recorder & { channelNumber: number | string }>({
      query: del(PATH),
      invalidatesTags: [CHANNELS_TAG],
    }),
    rebootLinkedCamera: build.mutation<ServiceAnswer, Recorder & { channel: number }>({ query: post(`${PATH}/reboot`) }),
  }),
});
