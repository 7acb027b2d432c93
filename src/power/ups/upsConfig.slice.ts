/*
 * Adds endpoints to the shared API that read and write the configuration of a UPS and its voltage
 * range. The range is part of both records, so a write through either mutation invalidates both
 * tags and is also merged into the cached reads that hold the written fields. The hooks serve
 * components, while storedUpsConfig and storedVoltageRange wrap the same two queries for one
 * device id.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, getListUnder, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

/** When an outlet is switched off while the UPS runs on battery; the percentages are the charge that is left. */
export const upsPriorityOptions = [
  { id: "NEVER", label: "Never Disconnect" },
  { id: "25%", label: "Disconnect at 25%" },
  { id: "50%", label: "Disconnect at 50%" },
  { id: "75%", label: "Disconnect at 75%" },
  { id: "DISABLED", label: "None" },
] as const;

export type DisconnectOption = (typeof upsPriorityOptions)[number]["id"];

export type OutletPriority = { number: number; disconnectOption?: DisconnectOption };

export type UpsConfig = {
  deviceId: string;
  outlets: OutletPriority[];
  /** "N" normal, "W" wide, "G" generator; with any other value the unit offers no choice. A write without it keeps it. */
  voltageRange?: string;
  batteryHealthTest?: boolean;
};

/**
 * A missing value is turned into "", which is not in the list, so undefined and "U" both give
 * false. A true result narrows the type to the three letters.
 */
export const isVoltageRange = (value: string | undefined): value is "N" | "W" | "G" => ["N", "W", "G"].includes(value ?? "");

const CONFIG = "voltaroUpsconfigV1";
const RANGE = "voltaroUpsvoltagerangeV1";

const upsConfigApi = api.enhanceEndpoints({ addTagTypes: [CONFIG, RANGE] }).injectEndpoints({
  endpoints: (build) => ({
    getVoltaroUpsconfigV1: build.query<UpsConfig, { deviceId: string }>({
      query: getListUnder("outlets")("v1/voltaro/upsconfig"),
      providesTags: [CONFIG],
    }),
    putVoltaroUpsconfigV1: build.mutation<ServiceAnswer, UpsConfig>({
      query: put("v1/voltaro/upsconfig"),
      invalidatesTags: [CONFIG, RANGE],
      // The void return type is written out because the body refers to upsConfigApi, whose own
      // type is inferred from these endpoints. The body runs when a mutation starts, by which time
      // the constant has been assigned.
      onQueryStarted({ deviceId, ...config }, mutation): void {
        const { getVoltaroUpsconfigV1, getVoltaroUpsvoltagerangeV1 } = upsConfigApi.endpoints;
        mergeSettings(mutation, getVoltaroUpsconfigV1, { deviceId, ...config });
        const { voltageRange } = config;
        // A config write with no voltageRange leaves the cached range alone: { deviceId, outlets }
        // is merged into the config only, while the same write with voltageRange "W" is merged
        // into both.
        if (voltageRange) mergeSettings(mutation, getVoltaroUpsvoltagerangeV1, { deviceId, voltageRange });
      },
    }),
    /** A unit that offers no choice answers "U". */
    getVoltaroUpsvoltagerangeV1: build.query<{ voltageRange?: string }, { deviceId: string }>({
      query: get("v1/voltaro/upsvoltagerange"),
      providesTags: [RANGE],
    }),
    putVoltaroUpsvoltagerangeV1: build.mutation<ServiceAnswer, { deviceId: string; voltageRange: string }>({
      query: put("v1/voltaro/upsvoltagerange"),
      invalidatesTags: [CONFIG, RANGE],
      onQueryStarted(write, mutation): void {
        const { getVoltaroUpsconfigV1, getVoltaroUpsvoltagerangeV1 } = upsConfigApi.endpoints;
        // Both queries take a deviceId and both records have a voltageRange, so the one write
        // object fits either of them.
        for (const read of [getVoltaroUpsconfigV1, getVoltaroUpsvoltagerangeV1]) mergeSettings(mutation, read, write);
      },
    }),
  }),
});

export const { useGetVoltaroUpsconfigV1Query, usePutVoltaroUpsconfigV1Mutation, usePutVoltaroUpsvoltagerangeV1Mutation } = upsConfigApi;

export const storedUpsConfig = (deviceId: string) => storedRecord(upsConfigApi.endpoints.getVoltaroUpsconfigV1, { deviceId });

export const storedVoltageRange = (deviceId: string) => storedRecord(upsConfigApi.endpoints.getVoltaroUpsvoltagerangeV1, { deviceId });
