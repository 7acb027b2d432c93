/*
 * Adds the picture mode and mute commands to the API that already holds the output read. Sharing
 * that API lets the mute command change the cached output directly.
 */
import { optimistically, patchOne, reportedLate } from "~/services/cachePatches";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { solvaneOutputV1Api } from "~/services/slices/solvaneOutputV1.slice";

export const { usePostSolvanePicturemodeV1Mutation, usePostSolvaneMuteV1Mutation } = solvaneOutputV1Api.injectEndpoints({
  endpoints: (build) => ({
    postSolvanePicturemodeV1: build.mutation<ServiceAnswer, { deviceId: string; pictureMode: string }>({
      query: post("v1/solvane/picturemode"),
    }),
    postSolvaneMuteV1: build.mutation<ServiceAnswer, { deviceId: string; mute: boolean }>({
      query: post("v1/solvane/mute"),
      // Runs as the post starts, so a switch that reads the cached output moves before the service
      // answers. The patch touches only this device's entry.
      onQueryStarted({ deviceId, mute }, mutation) {
        const patch = patchOne(solvaneOutputV1Api.endpoints.getSolvaneOutputV1, { deviceId }, ({ response }) => {
          // A cached answer without `response` has nothing to change and stays as it is.
          if (response) response.mute = mute;
        });
        optimistically(mutation, reportedLate(patch));
      },
    }),
  }),
});
