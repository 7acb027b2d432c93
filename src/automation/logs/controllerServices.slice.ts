import { api } from "~/services/api";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { store } from "~/services/store";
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
      onQueryStarted: (change, { queryFulfilled }): Promise<void> =>
        keepOnceSaved(queryFulfilled, change, (service) => ({ logger: { ...service.logger, level: change.logLevel } })),
    }),
    putKeysteadServicesStatusV1: build.mutation<ServiceAnswer, OfService & { status: string }>({
      query: put("v1/keystead/services/status"),
      onQueryStarted: (change, { queryFulfilled }): Promise<void> =>
        keepOnceSaved(queryFulfilled, change, () => ({ status: change.status })),
    }),
  }),
});

/** A controller takes a while to report a change, so the list is patched instead of read again. */
async function keepOnceSaved(
  request: Promise<unknown>,
  { deviceId, serviceName }: OfService,
  changed: (service: ControllerService) => Partial<ControllerService>,
) {
  if (!(await request.catch(() => undefined))) return;
  store.dispatch(
    controllerServicesApi.util.updateQueryData("getKeysteadServicesV1", { deviceId }, ({ services }) => {
      const service = services?.find(({ name }) => name === serviceName);
      if (service) Object.assign(service, changed(service));
    }),
  );
}

export const { useGetKeysteadServicesV1Query, usePutKeysteadServicesLoglevelV1Mutation, usePutKeysteadServicesStatusV1Mutation } =
  controllerServicesApi;

export const readServiceLog = (service: OfService) =>
  storedRecord(controllerServicesApi.endpoints.getKeysteadServicesLogV1, service).read();
