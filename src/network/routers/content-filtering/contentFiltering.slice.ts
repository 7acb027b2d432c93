/*
 * Reads and writes the content filtering record of a router and keeps the cached copy in step with
 * what was written. A write starts `mergeSettings` with the new values in the shape of the record,
 * so readers such as the widget and the page share one result.
 */
import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { DeviceApiPath } from "~/services/devices/DeviceApiPath";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { OfRouter } from "../routerRequests";

export type ContentFilteringLevel = "BASIC" | "LIGHT" | "MEDIUM" | "STRICT";
export type ContentFilteringRecord = { isContentFilteringEnabled?: boolean; contentFilteringOption?: ContentFilteringLevel };

/**
 * A write calls the switch `enableContentFiltering`, while the record that is read calls it
 * `isContentFilteringEnabled`.
 */
type Change = OfRouter & { enableContentFiltering: boolean; contentFilteringOption?: ContentFilteringLevel };

/** The router takes a few minutes to apply it. */
const LATE = { seconds: 180 };

/**
 * The tag type has to be added before the endpoints that provide and invalidate it.
 */
const contentFilteringApi = api.enhanceEndpoints({ addTagTypes: ["devicesContentfilteringV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getDevicesContentfilteringV1: build.query<ContentFilteringRecord, OfRouter>({
      query: get(DeviceApiPath.ContentFiltering),
      providesTags: ["devicesContentfilteringV1"],
    }),
    putDevicesContentfilteringV1: build.mutation<ServiceAnswer, Change>({
      query: put(DeviceApiPath.ContentFiltering),
      invalidatesTags: ["devicesContentfilteringV1"],
      onQueryStarted({ deviceId, enableContentFiltering, ...level }, mutation): void {
        // Translates the request into the record's names: `enableContentFiltering: true` with
        // "STRICT" becomes `isContentFilteringEnabled: true` with the same option. Merged under
        // the request's name, the switch would never reach the readers.
        const written = { deviceId, isContentFilteringEnabled: enableContentFiltering, ...level };
        // Looked up when a write starts, because `contentFilteringApi` is still being built when
        // this function is defined.
        const { getDevicesContentfilteringV1 } = contentFilteringApi.endpoints;
        mergeSettings(mutation, getDevicesContentfilteringV1, written, LATE);
      },
    }),
  }),
});

export const { useGetDevicesContentfilteringV1Query, usePutDevicesContentfilteringV1Mutation } = contentFilteringApi;

export const storedContentFiltering = (deviceId: string) =>
  storedRecord(contentFilteringApi.endpoints.getDevicesContentfilteringV1, { deviceId });
