/*
 * Declares the requests for a project's backups, their restoring and the backup schedule, which
 * belongs either to a location or to a single controller. Taking a backup invalidates the list,
 * and restoring one invalidates the status and drops the writes remembered for the location and
 * its controllers. Saving a schedule also patches the cached schedule of the same owner once the
 * write succeeds.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { forgetWrites } from "~/services/lateReports";
import { get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { automationControllersApi } from "~/services/slices/automationControllers.slice";
import { storedRecord } from "~/services/storedRecord";
import type { BackupOptions, ControllerScheduleForm, LocationScheduleForm, ScheduleOwner } from "./backupSchedule";

export type ProjectBackup = { backupId: string; createdAt: string; metadata?: { Backuptype?: string } };

type AtLocation = { locationId: string };
type ScheduleForm = LocationScheduleForm | ControllerScheduleForm;

/**
 * Drops the ids that address the request, so that they are not merged into the cached schedule
 * along with the form's fields.
 */
const withoutOwner = ({ locationId: _, deviceId: __, ...form }: { locationId?: string; deviceId?: string }) => form;

/**
 * The const assertion keeps the literal names, so that TypeScript can check the tags used by the
 * endpoints below against this list.
 */
const addTagTypes = ["keysteadProjectbackupsV1", "keysteadBackupscheduleV1", "keysteadStatusV1"] as const;

const projectBackupsApi = api.enhanceEndpoints({ addTagTypes }).injectEndpoints({
  endpoints: (build) => ({
    getKeysteadProjectbackupsV1: build.query<{ backups?: ProjectBackup[] }, AtLocation>({
      query: get("v1/keystead/projectbackups"),
      providesTags: ["keysteadProjectbackupsV1"],
    }),
    postKeysteadProjectbackupsV1: build.mutation<ServiceAnswer, AtLocation & BackupOptions>({
      query: post("v1/keystead/projectbackups"),
      invalidatesTags: ["keysteadProjectbackupsV1"],
    }),
    postKeysteadProjectbackupsRestoreV1: build.mutation<ServiceAnswer, AtLocation & { backupId: string }>({
      query: post("v1/keystead/projectbackups/restore"),
      // Runs when the restore is sent. The controllers are taken from the cache at that moment and
      // no request is made for them, so with no cached list the array is empty and only the
      // location's writes are forgotten.
      onQueryStarted({ locationId }, { getState, queryFulfilled }) {
        const readControllers = automationControllersApi.endpoints.getAutomationControllersV1.select({ locationId });
        const controllers = readControllers(getState() as never).data?.items ?? [];
        // Forgetting waits for success, so a failed restore leaves the remembered writes as they
        // were. The empty second handler keeps that failure from surfacing as an unhandled
        // rejection here.
        queryFulfilled.then(
          () => {
            for (const id of [locationId, ...controllers.map(({ deviceId }) => deviceId)]) forgetWrites(id);
          },
          () => {},
        );
      },
      invalidatesTags: ["keysteadStatusV1"],
    }),
    getKeysteadBackupscheduleV1: build.query<ScheduleForm, ScheduleOwner>({
      query: get("v1/keystead/backupschedule"),
      providesTags: ["keysteadBackupscheduleV1"],
    }),
    putKeysteadBackupscheduleV1: build.mutation<ServiceAnswer, ScheduleOwner & ScheduleForm>({
      query: put("v1/keystead/backupschedule"),
      onQueryStarted(write, mutation): void {
        const { getKeysteadBackupscheduleV1 } = projectBackupsApi.endpoints;
        // Rebuilds the bare owner from the write, because a cache entry is found by its query
        // arguments and the form's fields are no part of those. A location's write patches the
        // location's entry, any other write the controller's.
        const owner = "locationId" in write ? { locationId: write.locationId } : { deviceId: write.deviceId };
        const merge = patchOne(getKeysteadBackupscheduleV1, owner, (schedule) => void Object.assign(schedule, withoutOwner(write)));
        patchOnSuccess(mutation, reportedLate(merge));
      },
      invalidatesTags: ["keysteadBackupscheduleV1"],
    }),
  }),
});

export const {
  useGetKeysteadProjectbackupsV1Query,
  usePostKeysteadProjectbackupsV1Mutation,
  usePostKeysteadProjectbackupsRestoreV1Mutation,
  usePutKeysteadBackupscheduleV1Mutation,
} = projectBackupsApi;

export const storedBackupSchedule = (owner: ScheduleOwner) => storedRecord(projectBackupsApi.endpoints.getKeysteadBackupscheduleV1, owner);
