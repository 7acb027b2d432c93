/*
 * Adds the endpoints for a controller's services to the shared `api`: reading the list, reading
 * one log, and setting a level or a status. A successful write is not followed by a new read of
 * the list; it patches the cached one through `changed`. The grid's rows come from that cache, so
 * they show a saved value without asking the controller again.
 */
import { api } from "~/services/api";
import { type CachePatch, patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { ControllerService } from "./controllerServices";

type OfService = { deviceId: string; serviceName: string };

const controllerServicesApi = api.enhanceEndpoints({ addTagTypes: ["keysteadServicesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getKeysteadServicesV1: build.query<{ services?: ControllerService[] }, { deviceId: string }>({
      query: get("v1/keystead/services"),
      providesTags: ["keysteadServicesV1"],
    }),
    getKeysteadServicesLogV1: build.query<{ log?: string }, OfService>({ query: get("v1/keystead/services/log"), keepUnusedDataFor: 0 }),
    putKeysteadServicesLoglevelV1: build.mutation<ServiceAnswer, OfService & { logLevel: string }>({
      query: put("v1/keystead/services/loglevel"),
      // Taking `logLevel` out leaves `target` with the device and service name, which is what
      // `changed` needs to find the entry.
      onQueryStarted: ({ logLevel, ...target }, mutation): void =>
        patchOnSuccess(
          mutation,
          changed(target, (service) => {
            // The spread keeps the logger's type and destination, and also works for a service
            // that has no logger yet.
            service.logger = { ...service.logger, level: logLevel };
          }),
        ),
    }),
    putKeysteadServicesStatusV1: build.mutation<ServiceAnswer, OfService & { status: string }>({
      query: put("v1/keystead/services/status"),
      onQueryStarted: ({ status, ...target }, mutation): void =>
        patchOnSuccess(
          mutation,
          changed(target, (service) => Object.assign(service, { status })),
        ),
    }),
  }),
});

/**
 * Changes one service within the cached list of its device, found by name. If the list or the
 * service isn't there, the cache stays as it is. The reference to `controllerServicesApi` is fine
 * here because the function runs only once a write has started.
 */
function changed({ deviceId, serviceName }: OfService, change: (service: ControllerService) => void): CachePatch {
  const patch = patchOne(controllerServicesApi.endpoints.getKeysteadServicesV1, { deviceId }, ({ services }) => {
    const service = services?.find(({ name }) => name === serviceName);
    if (service) change(service);
  });
  return reportedLate(patch, { itemKey: ["name"] });
}

export const { useGetKeysteadServicesV1Query, usePutKeysteadServicesLoglevelV1Mutation, usePutKeysteadServicesStatusV1Mutation } =
  controllerServicesApi;

/**
 * Reads a log outside any component. Its endpoint keeps unused data for 0 seconds, so a log does
 * not linger in the cache once nobody is using it.
 */
export const readServiceLog = (service: OfService) =>
  storedRecord(controllerServicesApi.endpoints.getKeysteadServicesLogV1, service).read();
