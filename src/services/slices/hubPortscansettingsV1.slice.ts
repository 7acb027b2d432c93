import { api } from "../api";
import { patchOne, patchOnSuccess, reportedLate } from "../cachePatches";
import { get, put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import { storedRecord } from "../storedRecord";

export type ScannedPort = {
  desc: string;
  port: number;
  protocol: "HTTP" | "HTTPS" | "SSH" | "TELNET" | "RAW";
  /** The entry comes from the default list. */
  default?: boolean;
};

export type PortScanSettings = { deviceId?: string; ports: ScannedPort[] };

type PortScanQuery = { deviceId: string; selection: "CURRENT" | "DEFAULT" };

export const hubPortscansettingsV1Api = api.enhanceEndpoints({ addTagTypes: ["hubPortscansettingsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getHubPortscansettingsV1: build.query<PortScanSettings, PortScanQuery>({
      query: get("v1/hub/portscansettings"),
      providesTags: ["hubPortscansettingsV1"],
    }),
    putHubPortscansettingsV1: build.mutation<ServiceAnswer, Required<PortScanSettings>>({
      query: put("v1/hub/portscansettings"),
      onQueryStarted({ deviceId, ports }, mutation): void {
        const { getHubPortscansettingsV1 } = hubPortscansettingsV1Api.endpoints;
        const current = patchOne(getHubPortscansettingsV1, { deviceId, selection: "CURRENT" }, (settings) => {
          settings.ports = ports;
        });
        patchOnSuccess(mutation, reportedLate(current, { itemKey: ({ port }: ScannedPort) => port }));
      },
      invalidatesTags: ["hubPortscansettingsV1"],
    }),
  }),
});

export const { useGetHubPortscansettingsV1Query, usePutHubPortscansettingsV1Mutation } = hubPortscansettingsV1Api;

export const storedAgentPorts = (deviceId: string, selection: PortScanQuery["selection"] = "CURRENT") =>
  storedRecord(hubPortscansettingsV1Api.endpoints.getHubPortscansettingsV1, { deviceId, selection });
