import { api } from "../api";
import { post } from "../requests";

export const devicesTraceroutehostV1Api = api.enhanceEndpoints({ addTagTypes: ["devicesTraceroutehostV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postDevicesTraceroutehostV1: build.mutation<{ raw: string }, { deviceId: string; host: string }>({
      query: post("v1/devices/traceroutehost"),
      invalidatesTags: ["devicesTraceroutehostV1"],
    }),
  }),
});

export const { usePostDevicesTraceroutehostV1Mutation } = devicesTraceroutehostV1Api;
