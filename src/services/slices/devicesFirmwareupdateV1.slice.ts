import { api } from "../api";
import { del, post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export const devicesFirmwareupdateV1Api = api.enhanceEndpoints({ addTagTypes: ["devicesDetailsV1", "devicesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postDevicesFirmwareupdateV1: build.mutation<ServiceAnswer, { deviceId: string; url: string }>({
      query: post("v1/devices/firmwareupdate"),
      invalidatesTags: ["devicesDetailsV1", "devicesV1"],
    }),
    deleteDevicesFirmwareupdateV1: build.mutation<ServiceAnswer, { deviceId: string }>({
      query: del("v1/devices/firmwareupdate"),
      invalidatesTags: ["devicesDetailsV1", "devicesV1"],
    }),
  }),
});

export const { usePostDevicesFirmwareupdateV1Mutation, useDeleteDevicesFirmwareupdateV1Mutation } = devicesFirmwareupdateV1Api;
