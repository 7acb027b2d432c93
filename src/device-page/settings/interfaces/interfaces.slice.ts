import { api } from "~/services/api";
import { patchOne, reportedLate } from "~/services/cachePatches";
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
export const storedJob = (ids: JobIds) => storedRecord(interfacesApi.endpoints.getInterfacesJobStatus, ids);

/** For a job that has saved them: the device may go on reporting those of before. */
export function showSavedInterfaces(deviceId: string, interfaces: DeviceInterface[]) {
  const show = patchOne(interfacesApi.endpoints.getNetworkingDeviceIdInterfacesV1, { deviceId }, (answer) => {
    answer.interfaces = interfaces;
  });
  const job = { dispatch: store.dispatch, getState: store.getState, queryFulfilled: Promise.resolve() };
  for (const { accept } of reportedLate(show, { itemKey: ({ type }: DeviceInterface) => type })(job)) accept();
}
