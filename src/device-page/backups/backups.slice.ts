/*
 * Defines the requests that list backups, make one and mark one as a template, and how each write
 * reaches the cached lists. A new backup invalidates the lists, so they are read again; a changed
 * flag is patched into them at once, without such a read.
 */
import { api } from "~/services/api";
import { optimistically, patchAll, patchOnSuccess } from "~/services/cachePatches";
import { getListUnder, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

type BackupConfig = Partial<Record<"deviceId" | "model" | "firmware" | "macAddress" | "manufacturer" | "platform", string>> & {
  isTemplate?: boolean;
};

/**
 * As the service sends it: nothing but the `id` is certain.
 */
type StoredBackup = {
  id: string;
  /** The name of the backup or template. */
  notes?: string;
  createdDate?: string;
  metadata?: { deviceConfig?: BackupConfig };
};

/**
 * As the cache holds it. `deviceConfig` is there even if empty, so readers and the patch below can
 * go into it without a check.
 */
export type BackupRecord = StoredBackup & { metadata: { deviceConfig: BackupConfig } };

export const backupsApi = api
  .enhanceEndpoints({ addTagTypes: ["devicesConfigBackupsV1", "devicesConfigExportV1", "devicesConfigTemplateflagV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getDevicesConfigBackupsV1: build.query<{ list: BackupRecord[] }, { locationId?: string; dealerId?: string; limit?: number }>({
        query: getListUnder("list")("v1/devices/config/backups"),
        // The default stands before the spread, so a stored config wins over it. `{ id: "bare" }`
        // gets an empty `deviceConfig`, since spreading missing metadata adds nothing.
        transformResponse: ({ list }: { list: StoredBackup[] }) => ({
          list: list.map((backup) => ({ ...backup, metadata: { deviceConfig: {}, ...backup.metadata } })),
        }),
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
        // The mutation doesn't invalidate the tag of the lists, so this patch is what brings the
        // change to them.
        onQueryStarted: ({ backupId, isTemplate, notes }, mutation): void =>
          optimistically(
            mutation,
            patchAll(backupsApi.endpoints.getDevicesConfigBackupsV1, ({ list }) => {
              // Lists read with other arguments may not hold this backup; the loop then runs zero
              // times and leaves them as they are.
              for (const backup of list.filter(({ id }) => id === backupId)) {
                backup.metadata.deviceConfig.isTemplate = isTemplate;
                // With "Rack" both name and flag change; with an empty or missing name only the
                // flag does.
                if (notes) backup.notes = notes;
              }
            }),
          ),
      }),
    }),
  });

export const { useGetDevicesConfigBackupsV1Query, usePostDevicesConfigExportV1Mutation, usePutDevicesConfigTemplateflagV1Mutation } =
  backupsApi;
