/*
 * Adds the mutation that syncs the project to the shared API. Success also clears the controller's
 * change counter in the cached details.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess } from "~/services/cachePatches";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { devicesApi } from "~/services/slices/devices.slice";

const projectSyncApi = api.enhanceEndpoints({ addTagTypes: ["devicesDetailsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    /** Applies the pending room changes to the project on the primary controller. */
    postKeysteadSyncprojectV1: build.mutation<ServiceAnswer, { deviceId: string }>({
      query: post("v1/keystead/syncproject"),
      invalidatesTags: ["devicesDetailsV1"],
      // The argument must match that of the details query in useProjectSync, since it picks the
      // cache entry to patch. The mark can then go without waiting for a refetch.
      onQueryStarted: ({ deviceId }, mutation) =>
        patchOnSuccess(
          mutation,
          patchOne(devicesApi.endpoints.getDevicesDetailsV1, { deviceId }, (controller) => {
            controller.automationChangeCounter = 0;
          }),
        ),
    }),
  }),
});

export const { usePostKeysteadSyncprojectV1Mutation } = projectSyncApi;
