import { api } from "../api";
import { post } from "../requests";

/** `packetLoss` in percent, `rttAverage` in milliseconds. */
export type PingSummary = { host: string; packetsSent: number; packetsReceived: number; packetLoss: number; rttAverage: number };

export const devicesPinghostV1Api = api.enhanceEndpoints({ addTagTypes: ["devicesPinghostV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postDevicesPinghostV1: build.mutation<PingSummary, { deviceId: string; host: string }>({
      query: post("v1/devices/pinghost"),
      invalidatesTags: ["devicesPinghostV1"],
    }),
  }),
});

export const { usePostDevicesPinghostV1Mutation } = devicesPinghostV1Api;
