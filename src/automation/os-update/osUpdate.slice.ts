/*
 * Adds the requests for controller OS updates to the shared RTK Query api: firmware, the devices
 * an update reaches, restrictions on a version, and starting or cancelling an update. Starting one
 * marks the controller as waiting in the cache as soon as the service accepts it, and the
 * invalidated tags then have the device data read again. The queries are exported as endpoints for
 * reads outside components, the start as a hook.
 */
import type { FirmwareDetails } from "~/device-page/firmware/firmwareDetails";
import { api } from "~/services/api";
import { patchOnSuccess } from "~/services/cachePatches";
import { FirmwareUpdateStatus } from "~/services/devices/deviceDetails";
import { patchDevice } from "~/services/devices/devicePatches";
import { del, get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

/** A device of the project that an OS update reaches. Its `bindings` are its identities on the network. */
export type UpdateDevice = {
  id: number;
  name: string;
  /**
   * The plan counts a device as offline when this is exactly false.
   */
  aggregateOnline: boolean;
  roomName?: string;
  /**
   * An item is matched to a location's device by its address, or by a uuid that contains the MAC
   * address without colons.
   */
  bindings?: { address?: string; uuid?: string; ssdpType?: string }[];
};

export type UpdateRestrictions = { restrictions?: string[] };

type OnController = { deviceId: string };
/**
 * The flag is either true or left out, so false cannot be sent.
 */
type OsUpdate = OnController & { backupProject: boolean; osVersion: string; url: string; updateSecondaries?: true };

const updateTags = ["keysteadUpdateV1", "devicesDetailsV1", "devicesV1"] as const;
/**
 * Neither mutation invalidates these tags, so cached firmware, update lists and restrictions
 * outlast the start of an update.
 */
const readTags = ["firmwareV1", "keysteadUpdatedevicesV1", "keysteadUpdaterestrictionsV1"] as const;

const osUpdateApi = api.enhanceEndpoints({ addTagTypes: [...updateTags, ...readTags] }).injectEndpoints({
  endpoints: (build) => ({
    getFirmwareV1: build.query<FirmwareDetails, OnController>({ query: get("v1/firmware"), providesTags: ["firmwareV1"] }),
    getKeysteadUpdatedevicesV1: build.query<{ updateDevices?: UpdateDevice[] }, OnController>({
      query: get("v1/keystead/updatedevices"),
      providesTags: ["keysteadUpdatedevicesV1"],
    }),
    getKeysteadUpdaterestrictionsV1: build.query<UpdateRestrictions, OnController & { version: string }>({
      query: get("v1/keystead/updaterestrictions"),
      providesTags: ["keysteadUpdaterestrictionsV1"],
    }),
    postKeysteadUpdateV1: build.mutation<ServiceAnswer, OsUpdate>({
      query: post("v1/keystead/update"),
      invalidatesTags: updateTags,
      // Else the page to which this leads would offer the update once more.
      onQueryStarted: ({ deviceId }, mutation) =>
        patchOnSuccess(mutation, ...patchDevice(deviceId, { firmwareUpdateStatus: FirmwareUpdateStatus.Waiting })),
    }),
    /** @unlinked No screen cancels an update here. */
    deleteKeysteadUpdateV1: build.mutation<ServiceAnswer, OnController>({ query: del("v1/keystead/update"), invalidatesTags: updateTags }),
  }),
});

export const { getFirmwareV1, getKeysteadUpdatedevicesV1, getKeysteadUpdaterestrictionsV1 } = osUpdateApi.endpoints;
export const { usePostKeysteadUpdateV1Mutation } = osUpdateApi;
