import { api } from "~/services/api";
import { optimistically, patchAll, patchOnSuccess } from "~/services/cachePatches";
import { get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

export type BackupRecord = {
  id: string;
  /** The name of the backup or template. */
  notes: string;
  createdDate: string;
  metadata: {
    deviceConfig: {
      deviceId: string;
      isTemplate: boolean;
      model: string;
      firmware: string;
      macAddress: string;
      manufacturer: string;
      platform: string;
    };
  };
};

export const backupsApi = api
  .enhanceEndpoints({ addTagTypes: ["devicesConfigBackupsV1", "devicesConfigExportV1", "devicesConfigTemplateflagV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getDevicesConfigBackupsV1: build.query<{ list: BackupRecord[] }, { locationId?: string; dealerId?: string; limit?: number }>({
        query: get("v1/devices/config/backups"),
        providesTags: ["devicesConfigBackupsV1"],
      }),
      postDevicesConfigExportV1: build.mutation<ServiceAnswer, { deviceId: string; notes: string }>({
        query: post("v1/devices/config/export"),
        // Only the service knows the new backup. The lists count as changed, so that it is said when they can't be read again.
        onQueryStarted: (_backup, mutation): void =>
          patchOnSuccess(
            mutation,
            patchAll(backupsApi.endpoints.getDevicesConfigBackupsV1, () => {}),
          ),
        invalidatesTags: ["devicesConfigExportV1", "devicesConfigBackupsV1"],
      }),
      putDevicesConfigTemplateflagV1: build.mutation<ServiceAnswer, { backupId: string; isTemplate: boolean; notes?: string }>({
        query: put("v1/devices/config/templateflag"),
        invalidatesTags: ["devicesConfigTemplateflagV1"],
        onQueryStarted: ({ backupId, isTemplate, notes }, mutation): void =>
          optimistically(
            mutation,
            patchAll(backupsApi.endpoints.getDevicesConfigBackupsV1, ({ list }) => {
              for (const backup of list.filter(({ id }) => id === backupId)) {
                backup.metadata.deviceConfig.isTemplate = isTemplate;
                if (notes) backup.notes = notes;
              }
            }),
          ),
      }),
    }),
  });

export const { useGetDevicesConfigBackupsV1Query, usePostDevicesConfigExportV1Mutation, usePutDevicesConfigTemplateflagV1Mutation } =
  backupsApi;
