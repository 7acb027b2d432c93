import { api } from "~/services/api";
import { post } from "~/services/requests";

/** `packetLoss` in percent, `rttAverage` in milliseconds. */
export type PingSummary = { host: string; packetsSent: number; packetsReceived: number; packetLoss: number; rttAverage: number };

const diagnosticsApi = api.enhanceEndpoints({ addTagTypes: ["devicesPinghostV1", "devicesTraceroutehostV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postDevicesPinghostV1: build.mutation<PingSummary, { deviceId: string; host: string }>({
      query: post("v1/devices/pinghost"),
      invalidatesTags: ["devicesPinghostV1"],
    }),
    postDevicesTraceroutehostV1: build.mutation<{ raw: string }, { deviceId: string; host: string }>({
      query: post("v1/devices/traceroutehost"),
      invalidatesTags: ["devicesTraceroutehostV1"],
    }),
  }),
});

export const { usePostDevicesPinghostV1Mutation, usePostDevicesTraceroutehostV1Mutation } = diagnosticsApi;
