/*
 * Sends a device's `authKey`. The tags make the device details and the read of `isAuthenticated`
 * stale, as both may look different once the key has been taken.
 */
import { api } from "../api";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export const solvaneAuthkeyV1Api = api
  .enhanceEndpoints({ addTagTypes: ["solvaneAuthkeyV1", "devicesDetailsV1", "solvaneStatusV2"] })
  .injectEndpoints({
    endpoints: (build) => ({
      postSolvaneAuthkeyV1: build.mutation<ServiceAnswer, { deviceId: string; authKey: string }>({
        query: post("v1/solvane/authkey"),
        invalidatesTags: ["devicesDetailsV1", "solvaneAuthkeyV1", "solvaneStatusV2"],
      }),
    }),
  });

export const { usePostSolvaneAuthkeyV1Mutation } = solvaneAuthkeyV1Api;
