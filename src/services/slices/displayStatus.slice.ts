import { api } from "../api";
import { get } from "../requests";

/** A display tells the rest only once it is authenticated. */
type DisplayStatus = {
  isAuthenticated: boolean;
  currentlyPlaying?: string;
  isPoweredOn?: boolean;
  arcState?: string;
  lampHours?: number;
  firmwareVersion?: string;
};

export const displayStatusApi = api.enhanceEndpoints({ addTagTypes: ["solvaneStatusV2"] }).injectEndpoints({
  endpoints: (build) => ({
    getSolvaneStatusV2: build.query<DisplayStatus, { deviceId: string }>({
      query: get("v2/solvane/status"),
      providesTags: ["solvaneStatusV2"],
    }),
  }),
});

export const { useGetSolvaneStatusV2Query } = displayStatusApi;
