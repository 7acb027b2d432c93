/*
 * Reads a bridge's linked cameras, unlinked cameras and detection settings, and writes its slots
 * and its detection settings. The reads are injected first, so that the writes injected after them
 * can patch their cached answers. A slot write patches both camera lists through `patchOnSuccess`,
 * while a detection write patches its record through `optimistically`. Each write also invalidates
 * the tags of the reads that it touches. `storedBridgeCameras` and `storedBridgeDetection` give
 * other code a handle on the same cached reads for one bridge.
 */
import { api } from "~/services/api";
import { type CachePatch, optimistically, patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { get, getListUnder, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { LinkedCamera } from "../recorders/linkedCamera";

type Bridge = { deviceId: string };

export const BRIDGE_SLOTS = [0, 1, 2, 3];

/** Empty texts and the driver id 0 free the slot. */
export type BridgeSlot = Bridge & { index: number; linkedCameraName: string; linkedCameraDriverId: number; linkedCameraDeviceId: string };

export type BridgeDetectionConfig = { personDetection: boolean; vehicleDetection: boolean };

type BridgeCameras = { cameras: LinkedCamera[]; isPackageDetectionEnabled?: boolean };

/**
 * Both camera reads have a tag of their own, and a slot write has to invalidate the two together,
 * because it takes a camera out of one list and may put another back.
 */
const LINKED = "oculinbridgeLinkedcamerasV1";
const UNLINKED = "oculinbridgeUnlinkedcamerasV1";
const DETECTION = "oculinbridgeDetectionconfigV1";

const readApi = api.enhanceEndpoints({ addTagTypes: [LINKED, UNLINKED, DETECTION] }).injectEndpoints({
  endpoints: (build) => ({
    getOculinbridgeLinkedcamerasV1: build.query<BridgeCameras, Bridge>({
      query: getListUnder("cameras")("v1/oculinbridge/linkedcameras"),
      providesTags: [LINKED],
    }),
    getOculinbridgeUnlinkedcamerasV1: build.query<BridgeCameras, Bridge>({
      query: getListUnder("cameras")("v1/oculinbridge/unlinkedcameras"),
      providesTags: [UNLINKED],
    }),
    getOculinbridgeDetectionconfigV1: build.query<BridgeDetectionConfig, Bridge>({
      query: get("v1/oculinbridge/detectionconfig"),
      // A field that is missing from the answer becomes false, so readers get two booleans
      // whatever the bridge leaves out.
      transformResponse: (answer: Partial<BridgeDetectionConfig>) => ({
        personDetection: Boolean(answer.personDetection),
        vehicleDetection: Boolean(answer.vehicleDetection),
      }),
      providesTags: [DETECTION],
    }),
  }),
});
const { getOculinbridgeLinkedcamerasV1, getOculinbridgeUnlinkedcamerasV1, getOculinbridgeDetectionconfigV1 } = readApi.endpoints;

/** Moves the camera from one list to the other, before the bridge tells of it. */
function slotReported({ deviceId, index, linkedCameraName, linkedCameraDriverId, linkedCameraDeviceId }: BridgeSlot): CachePatch {
  return (mutation) => {
    const camerasOf = (read: typeof getOculinbridgeLinkedcamerasV1) =>
      read.select({ deviceId })(mutation.getState() as never).data?.cameras ?? [];
    // Both lists are looked up before either patch runs, because the patches overwrite them.
    // `freed` is the camera that held the slot until now, and it stays undefined for an empty
    // slot.
    const freed = camerasOf(getOculinbridgeLinkedcamerasV1).find((camera) => camera.index === index);
    const unlinked = camerasOf(getOculinbridgeUnlinkedcamerasV1).find((camera) => camera.deviceId === linkedCameraDeviceId);
    // An empty name makes `linked` an empty string, which is falsy, so the write only clears the
    // slot. Otherwise the details of the unlinked entry are kept, and the written fields go on top
    // of them.
    const linked = linkedCameraName && {
      ...unlinked,
      deviceId: linkedCameraDeviceId,
      driverName: linkedCameraName,
      driverId: linkedCameraDriverId,
      index,
    };

    const patches = [
      patchOne(getOculinbridgeLinkedcamerasV1, { deviceId }, (answer) => {
        // Whatever was in the slot goes first, so that no index occurs twice. With slots 0 and 2
        // taken, a camera for slot 1 is appended and then sorted in between them.
        const others = answer.cameras.filter((camera) => camera.index !== index);
        answer.cameras = [...others, ...(linked ? [linked] : [])].sort((a, b) => Number(a.index) - Number(b.index));
      }),
      patchOne(getOculinbridgeUnlinkedcamerasV1, { deviceId }, (answer) => {
        const others = answer.cameras.filter((camera) => camera.deviceId !== linkedCameraDeviceId);
        // A camera without a slot must not carry an index, so it is dropped before the entry joins
        // the unlinked list. Clearing slot 2 puts its camera back here without the 2.
        const { index: _slot, ...free } = freed ?? {};
        answer.cameras = freed ? [...others, free] : others;
      }),
    ];
    return patches.flatMap((patch) => reportedLate(patch, { itemKey: ["deviceId"] })(mutation));
  };
}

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
      onQueryStarted: (slot, mutation) => patchOnSuccess(mutation, slotReported(slot)),
    }),
    putOculinbridgeDetectionconfigV1: build.mutation<ServiceAnswer, Bridge & BridgeDetectionConfig>({
      query: put("v1/oculinbridge/detectionconfig"),
      invalidatesTags: [DETECTION],
      // `deviceId` picks the cached record and the rest is the new config, so the id itself is not
      // written into that record.
      onQueryStarted: ({ deviceId, ...config }, mutation) =>
        optimistically(
          mutation,
          reportedLate(patchOne(getOculinbridgeDetectionconfigV1, { deviceId }, (cached) => Object.assign(cached, config))),
        ),
    }),
  }),
});

export const storedBridgeCameras = (deviceId: string) => storedRecord(getOculinbridgeLinkedcamerasV1, { deviceId });
export const storedBridgeDetection = (deviceId: string) => storedRecord(getOculinbridgeDetectionconfigV1, { deviceId });
