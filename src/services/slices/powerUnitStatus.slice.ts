import { api } from "../api";
import type { ConnectionState } from "../devices/ConnectionState";
import { get } from "../requests";

export type PowerUnitStatus = {
  deviceId: string;
  connectionState: ConnectionState;
  hasUps: boolean;
  powerLost: boolean;
  international: boolean;
  /** These lists have one entry per outlet, in outlet order. */
  outletStatus?: boolean[];
  /** Tenths of an ampere. */
  outletCurrent?: number[];
  /** Watts. */
  outletPower?: number[];
  /** Over-current protection has tripped. */
  ocpTriggered?: boolean[];
  /** Outlets are reset when watched hosts stop answering. */
  autoReboot?: boolean;
  /** Outlets are switched off while the input leaves the safe band of the nominal voltage `safeVoltageValue`. */
  safeVoltageControl?: boolean;
  safeVoltageValue?: number;
  [field: string]: unknown;
};

export const POWER_STATUS_PATH = "/v1/voltaro/status";

export const powerUnitStatusApi = api.enhanceEndpoints({ addTagTypes: ["voltaroStatusV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getVoltaroStatusV1: build.query<PowerUnitStatus, { deviceId: string; cacheKey?: string }>({
      query: get(POWER_STATUS_PATH),
      providesTags: (_status, _failure, { cacheKey }) => [{ type: "voltaroStatusV1", id: cacheKey || "default" }],
    }),
  }),
});

export const { useGetVoltaroStatusV1Query } = powerUnitStatusApi;
