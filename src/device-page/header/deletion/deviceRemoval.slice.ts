/*
 * Adds three POST mutations that remove or hide devices to the shared `api` and exports their
 * hooks. Two take a device's id; the third takes a location's id. They invalidate the same
 * `devicePlaceTags`, so queries that provide those tags are read again.
 */
import { api } from "~/services/api";
import { devicePlaceTags } from "~/services/devices/devicePatches";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

/**
 * The tag types are registered first, because the endpoints may only name tags that the api knows.
 */
const deviceRemovalApi = api.enhanceEndpoints({ addTagTypes: devicePlaceTags }).injectEndpoints({
  endpoints: (build) => ({
    postDevicesUnclaimV1: build.mutation<ServiceAnswer, { deviceId: string }>({
      query: post("v1/devices/unclaim"),
      invalidatesTags: devicePlaceTags,
    }),
    postHubForgetdeviceV1: build.mutation<ServiceAnswer, { deviceId: string }>({
      query: post("v1/hub/forgetdevice"),
      invalidatesTags: devicePlaceTags,
    }),
    postLocationsForgetinactivedevicesV1: build.mutation<ServiceAnswer, { locationId: string }>({
      query: post("v1/locations/forgetinactivedevices"),
      invalidatesTags: devicePlaceTags,
    }),
  }),
});

export const { usePostDevicesUnclaimV1Mutation, usePostHubForgetdeviceV1Mutation, usePostLocationsForgetinactivedevicesV1Mutation } =
  deviceRemovalApi;
