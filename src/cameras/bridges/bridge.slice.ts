import { api } from "~/services/api";
import { optimistically, patchOne } from "~/services/cachePatches";
import { get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { LinkedCamera } from "../recorders/linkedCamera";

type Bridge = { deviceId: string };

export const BRIDGE_SLOTS = [0, 1, 2, 3];

/** Empty texts and the driver id 0 free the slot. */
export type BridgeSlot = Bridge & { index: number; linkedCameraName: string; linkedCameraDriverId: number; linkedCameraDeviceId: string };

export type BridgeDetectionConfig = { personDetection: boolean; vehicleDetection: boolean };

type BridgeCameras = { cameras: LinkedCamera[]; isPackageDetectionEnabled?: boolean };

const LINKED = "oculinbridgeLinkedcamerasV1";
const UNLINKED = "oculinbridgeUnlinkedcamerasV1";
const DETECTION = "oculinbridgeDetectionconfigV1";

const withCameras = (answer: Partial<BridgeCameras>) => ({ ...answer, cameras: answer.cameras ?? [] });

const readApi = api.enhanceEndpoints({ addTagTypes: [LINKED, UNLINKED, DETECTION] }).injectEndpoints({
  endpoints: (build) => ({
    getOculinbridgeLinkedcamerasV1: build.query<BridgeCameras, Bridge>({
      query: get("v1/oculinbridge/linkedcameras"),
      transformResponse: withCameras,
      providesTags: [LINKED],
    }),
    getOculinbridgeUnlinkedcamerasV1: build.query<BridgeCameras, Bridge>({
      query: get("v1/oculinbridge/unlinkedcameras"),
      transformResponse: withCameras,
      providesTags: [UNLINKED],
    }),
    getOculinbridgeDetectionconfigV1: build.query<BridgeDetectionConfig, Bridge>({
      query: get("v1/oculinbridge/detectionconfig"),
      transformResponse: (answer: Partial<BridgeDetectionConfig>) => ({
        personDetection: Boolean(answer.personDetection),
        vehicleDetection: Boolean(answer.vehicleDetection),
      }),
      providesTags: [DETECTION],
    }),
  }),
});
const { getOculinbridgeLinkedcamerasV1, getOculinbridgeDetectionconfigV1 } = readApi.endpoints;

export const {
  useGetOculinbridgeLinkedcamerasV1Query,
  useGetOculinbridgeUnlinkedcamerasV1Query,
  useGetOculinbridgeDetectionconfigV1Query,
  usePostOculinbridgeLinkedcameraV1Mutation,
  usePutOculinbridgeDetectionconfigV1Mutation,
} = readApi.injectEndpoints({
  endpoints: (build) => ({
    postOculinbridgeLinkedcameraV1: build.mutation<ServiceAnswer, BridgeSlot>({
      query: post("v1/oculinbridge/linkedcamera"),
      invalidatesTags: [LINKED, UNLINKED],
    }),
    putOculinbridgeDetectionconfigV1: build.mutation<ServiceAnswer, Bridge & BridgeDetectionConfig>({
      query: put("v1/oculinbridge/detectionconfig"),
      invalidatesTags: [DETECTION],
      onQueryStarted: ({ deviceId, ...config }, mutation) =>
        optimistically(
          mutation,
          patchOne(getOculinbridgeDetectionconfigV1, { deviceId }, (cached) => Object.assign(cached, config)),
        ),
    }),
  }),
});

export const storedBridgeCameras = (deviceId: string) => storedRecord(getOculinbridgeLinkedcamerasV1, { deviceId });
export const storedBridgeDetection = (deviceId: string) => storedRecord(getOculinbridgeDetectionconfigV1, { deviceId });
