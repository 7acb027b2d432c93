import { api } from "../api";
import { get, put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export type ScannedPort = {
  desc: string;
  port: number;
  protocol: "HTTP" | "HTTPS" | "SSH" | "TELNET" | "RAW";
  /** The entry comes from the default list. */
  default?: boolean;
};

export type PortScanSettings = { deviceId?: string; ports: ScannedPort[] };

export const hubPortscansettingsV1Api = api.enhanceEndpoints({ addTagTypes: ["hubPortscansettingsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getHubPortscansettingsV1: build.query<PortScanSettings, { deviceId: string; selection: "CURRENT" | "DEFAULT" }>({
      query: get("v1/hub/portscansettings"),
      providesTags: ["hubPortscansettingsV1"],
    }),
    putHubPortscansettingsV1: build.mutation<ServiceAnswer, Required<PortScanSettings>>({
      query: put("v1/hub/portscansettings"),
      invalidatesTags: ["hubPortscansettingsV1"],
    }),
  }),
});

export const { useGetHubPortscansettingsV1Query, usePutHubPortscansettingsV1Mutation } = hubPortscansettingsV1Api;
