/*
 * Reads and writes a camera's on-screen texts through RTK Query endpoints on the shared api. A
 * write also prepares a patch for the cached read, merging the sent texts into the stored ones.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { type OsdSettings, storedText } from "./OsdSettings";

const OSD = "oculinOsdV1";

// The camera counts its channels from 1 when it is asked, and from 0 when it is told.
const osdApi = api.enhanceEndpoints({ addTagTypes: [OSD] }).injectEndpoints({
  endpoints: (build) => ({
    getOculinOsdV1: build.query<Partial<OsdSettings>, { deviceId: string; channelId: "1" }>({
      query: get("v1/oculin/osd"),
      providesTags: [OSD],
    }),
    putOculinOsdV1: build.mutation<ServiceAnswer, OsdSettings & { deviceId: string; channelId: "0" }>({
      query: put("v1/oculin/osd"),
      invalidatesTags: [OSD],
      // The declared return type keeps TypeScript from inferring this body, which refers to osdApi
      // within its own initializer.
      onQueryStarted({ deviceId, deviceName, timeFormat }, mutation): void {
        // The patch has to name the read's channel "1", not the "0" of the write, or it would miss
        // the cache entry.
        const merge = patchOne(osdApi.endpoints.getOculinOsdV1, { deviceId, channelId: "1" }, (stored) => {
          // Spreading the stored text first keeps fields that were not sent, and a text that is
          // not stored yet adds nothing.
          stored.deviceName = { ...stored.deviceName, ...storedText(deviceName) };
          stored.timeFormat = { ...stored.timeFormat, ...storedText(timeFormat) };
        });
        patchOnSuccess(mutation, reportedLate(merge));
      },
    }),
  }),
});

export const storedOsd = (deviceId: string) => storedRecord(osdApi.endpoints.getOculinOsdV1, { deviceId, channelId: "1" });

export const { useGetOculinOsdV1Query, usePutOculinOsdV1Mutation } = osdApi;
