/*
 * Reads whether a device is authenticated. Its tag is also invalidated by the mutation that sends
 * an `authKey`, which brings the new state.
 */
import { api } from "../api";
import { get } from "../requests";

export const solvaneStatusV2Api = api.enhanceEndpoints({ addTagTypes: ["solvaneStatusV2"] }).injectEndpoints({
  endpoints: (build) => ({
    getSolvaneStatusV2: build.query<{ isAuthenticated: boolean }, { deviceId: string }>({
      query: get("v2/solvane/status"),
      providesTags: ["solvaneStatusV2"],
    }),
  }),
});

export const { useGetSolvaneStatusV2Query } = solvaneStatusV2Api;
