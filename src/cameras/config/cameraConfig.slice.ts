import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

export type CameraConfig = {
  microphoneEnabled?: boolean;
  /** False: audio needs a physical input connection. */
  microphoneSupported?: boolean;
  /** 0 to 100 */
  microphoneSensitivity?: number;
  /** 0 to 100 */
  speakerVolume?: number;
  speakerSupported?: boolean;
  activeDeterrenceSupported?: boolean;
  audioAlarmScheduleSupported?: boolean;
  lightAlarmScheduleSupported?: boolean;
  /** A profile's name; "custom" when it was changed in the camera's own interface. */
  videoQuality?: string;
};

const CONFIG = "oculinCameraconfigV1";

const readApi = api.enhanceEndpoints({ addTagTypes: [CONFIG] }).injectEndpoints({
  endpoints: (build) => ({
    getCameraConfig: build.query<CameraConfig, { deviceId: string }>({ query: get("v1/oculin/cameraconfig"), providesTags: [CONFIG] }),
  }),
});
const { getCameraConfig } = readApi.endpoints;

export const { useGetCameraConfigQuery, useUpdateCameraConfigMutation } = readApi.injectEndpoints({
  endpoints: (build) => ({
    /** Takes only the fields that change. After a success they are merged into the cached record; a failure has it read again. */
    updateCameraConfig: build.mutation<ServiceAnswer, CameraConfig & { deviceId: string }>({
      query: put("v1/oculin/cameraconfig"),
      invalidatesTags: (_answer, failure) => (failure ? [CONFIG] : []),
      onQueryStarted: (write, mutation) => mergeSettings(mutation, getCameraConfig, write),
    }),
  }),
});

export const storedCameraConfig = (deviceId: string) => storedRecord(getCameraConfig, { deviceId });
