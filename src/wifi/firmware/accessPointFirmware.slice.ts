/*
 * Adds the firmware list query and the update mutation to the shared api. The mutation invalidates
 * the list's tag and two device tags, so mounted reads that provide any of them run again after an
 * update is requested.
 */
import { api } from "~/services/api";
import { FirmwareUpdateStatus } from "~/services/devices/deviceDetails";
import { getList, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

export type FirmwareListEntry = {
  deviceId: string;
  hasFirmwareUpdate: boolean;
  firmwareUpdateStatus: FirmwareUpdateStatus;
  /** The version that an update installs. */
  updateCandidate?: string;
};

/**
 * Complete, None and a missing status all give false. useAccessPointFirmwareStatus keeps polling
 * as long as this holds for an entry that has an update.
 */
export const isUpdateUnderWay = (status?: FirmwareUpdateStatus) =>
  status === FirmwareUpdateStatus.Waiting || status === FirmwareUpdateStatus.InProgress;

const tags = ["wifiFirmwareV1", "devicesV1", "devicesDetailsV1"] as const;

export const accessPointFirmwareApi = api.enhanceEndpoints({ addTagTypes: tags }).injectEndpoints({
  endpoints: (build) => ({
    getAccessPointFirmwareList: build.query<{ items: FirmwareListEntry[] }, { locationId: string }>({
      query: getList("v1/wifi/firmware"),
      providesTags: ["wifiFirmwareV1"],
    }),
    /** The list is polled only once it has shown a waiting update, so it is read again here. */
    updateAccessPointFirmware: build.mutation<ServiceAnswer, { deviceIds: string[] }>({
      query: post("v1/wifi/firmware"),
      invalidatesTags: tags,
    }),
  }),
});

export const { useUpdateAccessPointFirmwareMutation } = accessPointFirmwareApi;
