import { api } from "~/services/api";
import { patchOne, reportedLate } from "~/services/cachePatches";
import { forgetWrites } from "~/services/lateReports";
import { get, post } from "~/services/requests";
import { store } from "~/services/store";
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

/** Rejects when the device reports none: a form without any would save that. */
export async function readInterfaces(deviceId: string): Promise<DeviceInterface[]> {
  const { interfaces = [] } = await storedInterfaces(deviceId).read();
  if (interfaces.length === 0) throw new Error("The device reports no interface.");
  return interfaces;
}

export const storedJob = (ids: JobIds) => storedRecord(interfacesApi.endpoints.getInterfacesJobStatus, ids);

/** For a job that saves them: the device reboots, and may go on reporting those of before. */
export function showSentInterfaces(deviceId: string, interfaces: DeviceInterface[]) {
  const show = patchOne(interfacesApi.endpoints.getNetworkingDeviceIdInterfacesV1, { deviceId }, (answer) => {
    answer.interfaces = interfaces;
  });
  const job = { dispatch: store.dispatch, getState: store.getState, queryFulfilled: Promise.resolve() };
  for (const { accept } of reportedLate(show, { seconds: 300, itemKey: ["type"] })(job)) accept();
}

/** For a job that has failed. */
export const forgetSentInterfaces = (deviceId: string) =>
  forgetWrites(deviceId, interfacesApi.endpoints.getNetworkingDeviceIdInterfacesV1.name);
