/*
 * Adds the reads and writes of the XLR and RCA settings to the shared API. A write hands its
 * fields to `mergeSettings` for the cached read and then invalidates that read's tag, which
 * fetches it again wherever it is in use. The stored records at the end give the settings hooks
 * access to the same cached reads, one per device.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { OfDevice } from "../aurixRequests";

/** The gains are in dB. */
export type AurixRcaSettings = { gain?: number; preampGain?: number; ledBrightness?: number };
export type AurixXlrSettings = AurixRcaSettings & { isPhantomPowerEnabled?: boolean };

/**
 * The tags carry no device id, so a write to one device also refreshes the reads of others.
 */
const platesApi = api.enhanceEndpoints({ addTagTypes: ["aurixXlrV1", "aurixRcaV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getAurixXlrV1: build.query<AurixXlrSettings, OfDevice>({ query: get("v1/aurix/xlr"), providesTags: ["aurixXlrV1"] }),
    postAurixXlrV1: build.mutation<ServiceAnswer, OfDevice & AurixXlrSettings>({
      query: post("v1/aurix/xlr"),
      // `platesApi` is named inside its own definition; the written return type keeps TypeScript
      // from inferring it in a circle.
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, platesApi.endpoints.getAurixXlrV1, write),
      invalidatesTags: ["aurixXlrV1"],
    }),
    getAurixRcaV1: build.query<AurixRcaSettings, OfDevice>({ query: get("v1/aurix/rca"), providesTags: ["aurixRcaV1"] }),
    postAurixRcaV1: build.mutation<ServiceAnswer, OfDevice & AurixRcaSettings>({
      query: post("v1/aurix/rca"),
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, platesApi.endpoints.getAurixRcaV1, write),
      invalidatesTags: ["aurixRcaV1"],
    }),
  }),
});

export const { useGetAurixXlrV1Query, usePostAurixXlrV1Mutation, useGetAurixRcaV1Query, usePostAurixRcaV1Mutation } = platesApi;

export const storedXlr = (deviceId: string) => storedRecord(platesApi.endpoints.getAurixXlrV1, { deviceId });

export const storedRca = (deviceId: string) => storedRecord(platesApi.endpoints.getAurixRcaV1, { deviceId });
