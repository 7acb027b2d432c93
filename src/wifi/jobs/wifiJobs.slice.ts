/*
 * Reads the state of a location's two Wi-Fi jobs, the proximity check and the channel
 * optimization, and starts either of them. Both starts invalidate the tag of the status read, so
 * an active poller asks again right away and does not wait for its next interval.
 */
import { api } from "~/services/api";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

/** `signals` in dBm and `isBroadcasting` are by band name. */
type Neighbour = { deviceName: string; macAddress?: string; signals?: Record<string, number>; isBroadcasting?: Record<string, boolean> };

/** An access point with those that hear it too well. */
export type ProximityWarning = { deviceName: string; macAddress: string; otherDevices?: Neighbour[] };

/**
 * Any field may be missing: useWifiJobPoller takes an absent flag as not running and absent
 * warnings as none. It learns of a job's end only when a flag that was true no longer is.
 */
export type WifiJobStatus = {
  isProximityCheckInProgress?: boolean;
  isChannelOptimizationInProgress?: boolean;
  proximityWarnings?: ProximityWarning[];
  lastProximityScan?: string;
};

export const wifiJobsApi = api.enhanceEndpoints({ addTagTypes: ["wifiJobsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getWifiJobStatus: build.query<WifiJobStatus, { locationId: string }>({ query: get("v1/wifi/jobs"), providesTags: ["wifiJobsV1"] }),
    startProximityCheck: build.mutation<ServiceAnswer, { locationId: string }>({
      query: post("v1/wifi/proximitycheck"),
      invalidatesTags: ["wifiJobsV1"],
    }),
    startWifiOptimization: build.mutation<ServiceAnswer, { locationId: string }>({
      query: post("v1/wifi/optimization"),
      invalidatesTags: ["wifiJobsV1"],
    }),
  }),
});
