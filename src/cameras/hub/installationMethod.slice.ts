/*
 * Reads and writes the way a fisheye camera is installed, and keeps the last answer for as long as
 * the store lives. A write is merged into that record, so the new method can be shown while the
 * camera restarts. When the write succeeds, forgetWrites is also called for the device.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { forgetWrites } from "~/services/lateReports";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

const METHOD = "oculinInstallationmethodV1";

const methodApi = api.enhanceEndpoints({ addTagTypes: [METHOD] }).injectEndpoints({
  endpoints: (build) => ({
    getOculinInstallationmethodV1: build.query<{ installationMethod?: string }, { deviceId: string }>({
      query: get("v1/oculin/installationmethod"),
      providesTags: [METHOD],
      // While the camera restarts it isn't asked, and its last answer holds.
      keepUnusedDataFor: Number.POSITIVE_INFINITY,
    }),
    putOculinInstallationmethodV1: build.mutation<ServiceAnswer, { deviceId: string; installationMethod: string }>({
      query: put("v1/oculin/installationmethod"),
      invalidatesTags: [METHOD],
      // The empty second handler is needed: the promise made by then would otherwise reject
      // unhandled after a failed write.
      onQueryStarted(write, mutation): void {
        // The camera resets its streams.
        mutation.queryFulfilled.then(
          () => forgetWrites(write.deviceId),
          () => {},
        );
        mergeSettings(mutation, methodApi.endpoints.getOculinInstallationmethodV1, write);
      },
    }),
  }),
});

/**
 * Only looks at the cache and starts no request. It gives undefined until an answer for this
 * device has been stored.
 */
export const useLastInstallationMethod = (deviceId: string) =>
  methodApi.endpoints.getOculinInstallationmethodV1.useQueryState({ deviceId }).currentData;

export const { useGetOculinInstallationmethodV1Query, usePutOculinInstallationmethodV1Mutation } = methodApi;
