import { api } from "../api";
import { put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

// Only monitored devices count as offline or limited at their location and customer.
const TAGS = ["devicesV1", "devicesDetailsV1", "locationsV3", "locationsMorelocationsV1", "customersV2"] as const;

export const devicesMonitoringApi = api.enhanceEndpoints({ addTagTypes: TAGS }).injectEndpoints({
  endpoints: (build) => ({
    setDeviceMonitoring: build.mutation<ServiceAnswer, { ids: string[]; enable: boolean }>({
      query: put("v2/devices/notifications"),
      invalidatesTags: TAGS,
    }),
  }),
});

export const { useSetDeviceMonitoringMutation: useSetDeviceMonitoring } = devicesMonitoringApi;
