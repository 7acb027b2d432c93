/*
 * Declares the cached requests for one controller's backups and words the warning that comes
 * before its oldest backup is deleted. Availability tells whether the limit is reached and which
 * manual backup would have to go. Callers outside a component read it through
 * readBackupAvailability, while the deletion is also offered as a hook.
 */
import { api } from "~/services/api";
import { formatServiceTime } from "~/services/format/formatServiceTime";
import { del, get } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

export type BackupAvailability = {
  mostRecentBackupDate?: string;
  /** No further backup can be taken until the oldest manual one has been deleted. */
  isAtStorageLimit?: boolean;
  /**
   * Identifies the backup that makeRoom in useControllerActions deletes, while the date below only
   * goes into the wording of the question.
   */
  oldestManualBackupId?: string;
  oldestManualBackupDate?: string;
};

export function oldestBackupWarning({ oldestManualBackupDate }: BackupAvailability, siteZone?: string) {
  const date = formatServiceTime(oldestManualBackupDate, "MMM D, YYYY", siteZone);
  return `The maximum number backups has been reached. The oldest backup ${date && `from ${date}`} will be deleted.`;
}

const controllerBackupsApi = api.enhanceEndpoints({ addTagTypes: ["keysteadBackupV1", "keysteadBackupavailableV1"] }).injectEndpoints({
  endpoints: (build) => ({
    /** @unlinked Each read takes a backup, so nothing may stay subscribed to it. */
    getKeysteadBackupV1: build.query<ServiceAnswer, { deviceId: string }>({
      query: get("v1/keystead/backup"),
      providesTags: ["keysteadBackupV1"],
    }),
    deleteKeysteadBackupV1: build.mutation<ServiceAnswer, { deviceId: string; backupId: string }>({
      query: del("v1/keystead/backup"),
      invalidatesTags: ["keysteadBackupV1"],
    }),
    getKeysteadBackupavailableV1: build.query<BackupAvailability, { deviceId: string }>({
      query: get("v1/keystead/backupavailable"),
      providesTags: ["keysteadBackupavailableV1"],
    }),
  }),
});

export const { useDeleteKeysteadBackupV1Mutation } = controllerBackupsApi;

/**
 * Returns what the stored record's read gives, which useControllerActions awaits before it decides
 * whether a backup can be taken straight away.
 */
export const readBackupAvailability = (deviceId: string) =>
  storedRecord(controllerBackupsApi.endpoints.getKeysteadBackupavailableV1, { deviceId }).read();
