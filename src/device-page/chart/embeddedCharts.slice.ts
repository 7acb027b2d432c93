/*
 * Adds the mutation that requests a chart's grant to the shared `api` and exports its hook.
 */
import { api } from "~/services/api";
import type { DashboardGrant } from "~/services/embeddedDashboard";
import { post } from "~/services/requests";

export type ChartRequest = { deviceId: string; chartType: string };

/**
 * The tag type is added first, because `invalidatesTags` may name only types that the api knows.
 */
export const { usePostDevicesDeviceIdChartsEmbeddedV1Mutation } = api
  .enhanceEndpoints({ addTagTypes: ["devicesDeviceIdChartsEmbeddedV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      postDevicesDeviceIdChartsEmbeddedV1: build.mutation<DashboardGrant, ChartRequest>({
        query: post("v1/devices/{deviceId}/charts/embedded"),
        invalidatesTags: ["devicesDeviceIdChartsEmbeddedV1"],
      }),
    }),
  });
