/*
 * Asks the service to apply one backup to several devices and shows them as restoring in the
 * cached device list from the moment the request starts. `restoreDevices` dispatches the mutation
 * itself, so it works outside components, and settles the markers and pending writes once the
 * answer is in.
 */
import { optimistically, patchOne } from "~/services/cachePatches";
import { markRestoring, rememberRestore } from "~/services/devices/restoreMarker";
import { locationDevicesQuery } from "~/services/devices/useLocationDevices";
import { forgetWrites } from "~/services/lateReports";
import { post } from "~/services/requests";
import { devicesApi, getDevicesV1 } from "~/services/slices/devices.slice";
import { store } from "~/services/store";

type Restore = { backupId: string; deviceIds: string[]; locationId?: string };

const restoreApi = devicesApi.injectEndpoints({
  endpoints: (build) => ({
    postDevicesConfigBulkrestoreV1: build.mutation<{ data?: { failList?: string[] } }, Restore>({
      query: post("v1/devices/config/bulkrestore"),
      onQueryStarted: ({ deviceIds, locationId = "" }, mutation) =>
        optimistically(
          mutation,
          patchOne(getDevicesV1, locationDevicesQuery(locationId), (list) => {
            list.items = markRestoring(list.items, deviceIds);
          }),
        ),
    }),
  }),
});

/** Answers the ids of the devices that failed. The lists go on marking the devices only if none did. */
export async function restoreDevices(restore: Restore): Promise<string[]> {
  const { data: answer } = await store.dispatch(restoreApi.endpoints.postDevicesConfigBulkrestoreV1.initiate(restore, { track: false }));
  // A failed request resolves without `data` instead of throwing. Every device then counts as
  // failed, and nothing is remembered or refetched.
  if (!answer) return restore.deviceIds;
  const failed = answer.data?.failList ?? [];
  if (failed.length === 0) rememberRestore(restore.deviceIds);
  // With devices a and b and a `failList` of b, only a's writes are forgotten.
  for (const deviceId of restore.deviceIds) if (!failed.includes(deviceId)) forgetWrites(deviceId);
  store.dispatch(devicesApi.util.invalidateTags(["devicesV1"]));
  return failed;
}
