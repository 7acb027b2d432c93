/*
 * Turns a backup into a template or back, and can rename it in the same request. The cached backup
 * lists are patched to match, through the nested path at which a record keeps its flag.
 */
import { api } from "../api";
import { optimistically, patchAll } from "../cachePatches";
import { put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import { devicesConfigBackupsV1Api } from "./devicesConfigBackupsV1.slice";

export const devicesConfigTemplateflagV1Api = api.enhanceEndpoints({ addTagTypes: ["devicesConfigTemplateflagV1"] }).injectEndpoints({
  endpoints: (build) => ({
    putDevicesConfigTemplateflagV1: build.mutation<ServiceAnswer, { backupId: string; isTemplate: boolean; notes?: string }>({
      query: put("v1/devices/config/templateflag"),
      invalidatesTags: ["devicesConfigTemplateflagV1"],
      onQueryStarted: ({ backupId, isTemplate, notes }, mutation) =>
        optimistically(
          mutation,
          patchAll(devicesConfigBackupsV1Api.endpoints.getDevicesConfigBackupsV1, ({ list }) => {
            // With filter rather than find, each entry with this id is changed; if none matches,
            // the loop does nothing.
            for (const backup of list.filter(({ id }) => id === backupId)) {
              backup.metadata.deviceConfig.isTemplate = isTemplate;
              // Absent or empty notes leave the cached name as it was.
              if (notes) backup.notes = notes;
            }
          }),
        ),
    }),
  }),
});

export const { usePutDevicesConfigTemplateflagV1Mutation } = devicesConfigTemplateflagV1Api;
