/*
 * Reads and writes the integration stream and reshapes the service's answer for the page. Named
 * lists of choices and a separate map of values become one record with both under each field. A
 * write answers in the same form as the read, so its answer can update the cache as well as the
 * page.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { getListUnder, post } from "~/services/requests";
import { storedRecord } from "~/services/storedRecord";

type Value = string | number;
export type IntegrationStreamSettings = { options: { name: string; values: Value[] }[]; stream?: Record<string, Value> };
/** Each field's choices and its value. */
export type QualityOptions = Record<string, { values: Value[]; value?: Value } | undefined>;

export const QUALITY_PROFILES = ["low", "medium", "high", "custom"];
/**
 * Frame rates are text from "1" to "30". They stand first in the list below, so an entry of the
 * same name from the service would replace them.
 */
const FRAME_RATES = { name: "frameRate", values: Array.from({ length: 30 }, (_, index) => String(index + 1)) };

export function integrationOptionsOf({ options, stream }: IntegrationStreamSettings): QualityOptions {
  return Object.fromEntries(
    [FRAME_RATES, ...options].map(({ name, values }) => {
      // The service lists bitrates under one name and holds the current one under another. Choices
      // 768 and 2048 in `bitRateList` with a stream value of 768 become `maxBitRate: { values:
      // [768, 2048], value: 768 }`.
      const field = name === "bitRateList" ? "maxBitRate" : name;
      return [field, { values, value: stream?.[field] }];
    }),
  );
}

export type StreamValues = Record<string, Value | undefined>;

/**
 * Drops the choices and keeps one value for each field, undefined where the stream has none.
 */
export const valuesOf = (options: QualityOptions): StreamValues =>
  Object.fromEntries(Object.entries(options).map(([field, entry]) => [field, entry?.value]));

const streamApi = api.injectEndpoints({
  endpoints: (build) => ({
    getIntegrationStream: build.query<IntegrationStreamSettings, { deviceId: string }>({
      query: getListUnder("options")("v1/oculin/cameraconfigintchan"),
    }),
    /** Takes every field, and answers the values and choices that apply from now on. */
    setIntegrationStream: build.mutation<IntegrationStreamSettings, { deviceId: string }>({
      query: post("v1/oculin/cameraconfigintchan"),
      onQueryStarted({ deviceId }, mutation): void {
        // `Object.assign` swaps `options` and `stream` as wholes; a key that the answer lacks
        // keeps its cached value.
        const replaceBy = (answer: IntegrationStreamSettings) =>
          patchOne(streamApi.endpoints.getIntegrationStream, { deviceId }, (stored) => Object.assign(stored, answer));
        // The patch needs the answer's data, so it can't be prepared when the write starts. The
        // empty handler keeps a refused write from raising an unhandled rejection on this derived
        // promise; the caller still gets the error from its own.
        mutation.queryFulfilled.then(
          ({ data }) => patchOnSuccess(mutation, reportedLate(replaceBy(data))),
          () => {},
        );
      },
    }),
  }),
});

export const { useSetIntegrationStreamMutation } = streamApi;

export const storedIntegrationStream = (deviceId: string) => storedRecord(streamApi.endpoints.getIntegrationStream, { deviceId });
