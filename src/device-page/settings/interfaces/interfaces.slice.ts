import { api } from "~/services/api";
import { get, post } from "~/services/requests";
import { storedRecord } from "~/services/storedRecord";
import type { DeviceInterface } from "./deviceInterface";

export type TestResult = Partial<Record<"ipAddress" | "subnetMask" | "defaultGateway", string>>;

/** Any `state` but "complete" and "failed" means that the job is running. */
export type NetworkConfigJob = { state: string; stateMessage?: string; testResult?: TestResult };

export type JobIds = { deviceId: string; jobId: string };

export const interfacesApi = api.injectEndpoints({
  endpoints: (build) => ({
    getNetworkingDeviceIdInterfacesV1: build.query<{ interfaces?: DeviceInterface[] }, { deviceId: string }>({
      query: get("v1/networking/{deviceId}/interfaces"),
      // The answer holds the wireless passphrase.
      keepUnusedDataFor: 0,
    }),
    /** With one interface marked `test`, the device tries it and keeps nothing. */
    submitInterfacesConfig: build.mutation<{ jobId?: string }, { deviceId: string; interfaces: (DeviceInterface & { test?: boolean })[] }>({
      query: post("v1/networking/{deviceId}/interfaces"),
    }),
    getInterfacesJobStatus: build.query<NetworkConfigJob, JobIds>({ query: get("v1/networking/{deviceId}/jobs/{jobId}") }),
  }),
});

export const storedInterfaces = (deviceId: string) => storedRecord(interfacesApi.endpoints.getNetworkingDeviceIdInterfacesV1, { deviceId });
export const storedJob = (ids: JobIds) => storedRecord(interfacesApi.endpoints.getInterfacesJobStatus, ids);
