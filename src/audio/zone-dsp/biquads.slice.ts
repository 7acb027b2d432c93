/*
 * Reads and writes the EQ bands of a zone through RTK Query endpoints. The service handles one
 * band per request, so the endpoints for all bands send a series of requests in small batches and
 * give one answer for the lot. Writes also patch the cached list of bands, then invalidate the
 * zone's tag, so that a list in use is read again from the device.
 */
import type { FetchBaseQueryError } from "@reduxjs/toolkit/query";
import { api } from "~/services/api";
import { optimistically, patchOne, reportedLate } from "~/services/cachePatches";
import { failureText } from "~/services/failure";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { waitSeconds } from "~/services/waitSeconds";
import type { OfDevice } from "../aurixRequests";

/** One EQ band of a zone. `frequency` is in Hz, `gain` in dB; `filter` is the code of a filter type. */
export type AurixBiquad = { biquadId: number; enabled: boolean; frequency: number; filter: number; gain: number; q: number };

/** The service may leave values out, and a write need not carry them all. */
export type PartialBiquad = Pick<AurixBiquad, "biquadId"> & Partial<AurixBiquad>;

type OfZone = OfDevice & { zoneId: number | string };

export const BAND_COUNT = 10;

const BATCH_SIZE = 3;
const BATCH_PAUSE_SECONDS = 0.15;

const TAG = "aurixZonebiquadV1";
/**
 * Joins the ids from the device down: `tag("d1", 0, 4)` has the id "d1-0-4" and `tag("d1", 0)` has
 * "d1-0". A zone id gives the same tag as a number and as text.
 */
const tag = (...ids: (string | number)[]) => ({ type: TAG, id: ids.join("-") }) as const;

const getBand = get("v1/aurix/zonebiquad");
const putBand = put("v1/aurix/zonebiquad");

/** The device takes only a few band requests at a time. */
async function inBatches<Item, Result>(items: Item[], signal: AbortSignal, send: (item: Item) => Promise<Result>) {
  // Keeps the order of `items`, whichever request is answered first.
  const results: Result[] = [];
  for (let start = 0; start < items.length; start += BATCH_SIZE) {
    // Ten bands go out as 3, 3, 3 and 1, with three pauses between them and none before the first.
    if (start > 0) await waitSeconds(BATCH_PAUSE_SECONDS);
    // Comes after the pause, so that an abort during it still stops the next batch.
    signal.throwIfAborted();
    // A `send` that rejects ends the whole run. A failure that is answered as a value counts as a
    // result, and the later batches still go out.
    results.push(...(await Promise.all(items.slice(start, start + BATCH_SIZE).map(send))));
  }
  return results;
}

/**
 * A `queryFn` has to answer with an error rather than throw, so what `inBatches` throws, an abort
 * included, is turned into one here.
 */
const asFetchError = (failure: unknown): { error: FetchBaseQueryError } => ({
  error: { status: "FETCH_ERROR", error: failureText(failure, "Unknown error", ["ownMessage"]) },
});

function patchBands({ deviceId, zoneId }: OfZone, changes: PartialBiquad[]): ReturnType<typeof patchOne> {
  // The list is cached under a zone id that is text, while writes may carry a number. Without
  // `String`, 0 would miss the entry of "0".
  return patchOne(biquadsApi.endpoints.getAllBiquadsV1, { deviceId, zoneId: String(zoneId) }, ({ biquads }) => {
    for (const band of biquads) {
      const change = changes.find(({ biquadId }) => biquadId === band.biquadId);
      // For a band without a change this assigns `undefined`, which does nothing. A change to a
      // band that the list lacks is not added.
      Object.assign(band, change);
    }
  });
}

export const biquadsApi = api.enhanceEndpoints({ addTagTypes: [TAG] }).injectEndpoints({
  endpoints: (build) => ({
    /** @unlinked The page reads all bands. */
    getAurixZonebiquadV1: build.query<AurixBiquad, OfZone & { biquadId: number }>({
      query: getBand,
      providesTags: (_answer, _failure, { deviceId, zoneId, biquadId }) => [
        tag(deviceId, zoneId, biquadId),
        tag(deviceId, zoneId),
        tag("LIST"),
      ],
    }),
    /** @unlinked The page saves through `putAllBiquadsV1`. */
    putAurixZonebiquadV1: build.mutation<ServiceAnswer, OfZone & PartialBiquad>({
      query: putBand,
      invalidatesTags: (_answer, _failure, { deviceId, zoneId, biquadId }) => [tag(deviceId, zoneId, biquadId), tag(deviceId, zoneId)],
      onQueryStarted: ({ deviceId, zoneId, ...band }, mutation): void =>
        optimistically(mutation, reportedLate(patchBands({ deviceId, zoneId }, [band]))),
    }),
    /** A band that can't be read is missing from the list: a position in it says nothing. */
    getAllBiquadsV1: build.query<{ biquads: PartialBiquad[] }, OfDevice & { zoneId: string }>({
      queryFn({ deviceId, zoneId }, { signal }, _options, baseQuery) {
        async function readBand(biquadId: number): Promise<PartialBiquad[]> {
          const { data } = await baseQuery(getBand({ deviceId, zoneId, biquadId }));
          // A failed read gives an empty array, which `flat` removes below, so one dead band
          // doesn't cost the others.
          return data ? [{ biquadId, ...data }] : [];
        }
        const ids = Array.from({ length: BAND_COUNT }, (_, id) => id);
        return inBatches(ids, signal, readBand).then((bands) => ({ data: { biquads: bands.flat() } }), asFetchError);
      },
      providesTags: (answer, _failure, { deviceId, zoneId }) => [
        tag(deviceId, zoneId),
        tag("LIST"),
        ...(answer?.biquads ?? []).map(({ biquadId }) => tag(deviceId, zoneId, biquadId)),
      ],
    }),
    /** Sends every band, and fails when any of them was refused. */
    putAllBiquadsV1: build.mutation<{ success: true }, OfZone & { biquads: PartialBiquad[] }>({
      queryFn({ deviceId, zoneId, biquads }, { signal }, _options, baseQuery) {
        const writeBand = async (band: PartialBiquad) => baseQuery(putBand({ deviceId, zoneId: Number(zoneId), ...band }));
        return inBatches(biquads, signal, writeBand).then((answers) => {
          // By now every band has been sent. The first error in band order stands for the whole
          // write, but bands accepted beside it stay written.
          const error = answers.find((answer) => answer.error)?.error;
          return error ? { error } : { data: { success: true as const } };
        }, asFetchError);
      },
      // RTK Query invalidates after an error answer too, which is needed here: part of the bands
      // may have changed on the device.
      invalidatesTags: (_answer, _failure, { deviceId, zoneId }) => [tag(deviceId, zoneId)],
      onQueryStarted: ({ biquads, ...zone }, mutation): void => optimistically(mutation, reportedLate(patchBands(zone, biquads))),
    }),
  }),
});

export const { usePutAllBiquadsV1Mutation } = biquadsApi;

export const storedBiquads = (deviceId: string, zoneId: string) => storedRecord(biquadsApi.endpoints.getAllBiquadsV1, { deviceId, zoneId });
