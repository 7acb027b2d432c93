/*
 * Reads and saves a device's audio sources through the shared `api`, and keeps two cached reads in
 * step: the list of sources and the single source. A save patches the list at once, fills in the
 * remaining fields after success, and marks both reads as out of date through their tags. The
 * stored-record helpers at the end give other code a way to read fresh data and to write in turn
 * with the list.
 */
import { api } from "~/services/api";
import { optimistically, patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { get, getListUnder, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { OfDevice } from "../aurixRequests";
import { type AurixSource, defaultSource } from "./source";

export const sourcesApi = api.enhanceEndpoints({ addTagTypes: ["aurixSourcesV1", "aurixSourceV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getAurixSourcesV1: build.query<{ sources: AurixSource[] }, OfDevice>({
      query: getListUnder("sources")("v1/aurix/sources"),
      providesTags: ["aurixSourcesV1"],
    }),
    fetchAurixSource: build.query<AurixSource, OfDevice & { sourceId: number }>({
      query: get("v1/aurix/source"),
      providesTags: ["aurixSourceV1"],
    }),
    /** Only the first of several fields shows before the list has been read again. */
    saveAurixSource: build.mutation<ServiceAnswer, OfDevice & Partial<AurixSource> & { id: number }>({
      query: post("v1/aurix/source"),
      invalidatesTags: ["aurixSourcesV1", "aurixSourceV1"],
      onQueryStarted({ deviceId, id, ...fields }, mutation): void {
        // With `{ isActive: true, physicalInput: 3 }` only `{ isActive: true }` is kept here, so
        // the order in which a caller writes its fields decides what shows early.
        const firstField = Object.fromEntries(Object.entries(fields).slice(0, 1));
        const patch = patchOne(sourcesApi.endpoints.getAurixSourcesV1, { deviceId }, ({ sources }) => {
          const source = sources.find((one) => one.id === id);
          // An id that the list lacks gets an entry built from the defaults, but only when the
          // first field is `isActive`. With another first field the list stays as it is.
          if (source) Object.assign(source, firstField);
          else if ("isActive" in firstField) sources.push({ ...defaultSource(id), ...firstField });
        });
        optimistically(mutation, reportedLate(patch));

        const { getAurixSourcesV1, fetchAurixSource } = sourcesApi.endpoints;
        const whole = patchOne(getAurixSourcesV1, { deviceId }, ({ sources }) => {
          // The empty object takes the fields when the list has no such source, so nothing is
          // added and nothing throws.
          Object.assign(sources.find((one) => one.id === id) ?? {}, fields);
        });
        // The single source is cached under `sourceId`, so the saved `id` has to go by that name
        // to reach the same entry.
        const alone = patchOne(fetchAurixSource, { deviceId, sourceId: id }, (source) => Object.assign(source, fields));
        patchOnSuccess(mutation, reportedLate(whole), reportedLate(alone));
      },
    }),
  }),
});

export const { useGetAurixSourcesV1Query, useSaveAurixSourceMutation } = sourcesApi;

export const storedSources = (deviceId: string) => storedRecord(sourcesApi.endpoints.getAurixSourcesV1, { deviceId });

/** One source. It takes its turn among the writes of the list, so that it is never read from before one of them. */
export function storedSource(deviceId: string, sourceId: number) {
  const { read } = storedRecord(sourcesApi.endpoints.fetchAurixSource, { deviceId, sourceId });
  const { write } = storedSources(deviceId);
  return {
    read: () => write(read),
    // `send` gets the source as read within the same turn, so what it builds on cannot be older
    // than a list write that went before.
    change: (send: (fresh: AurixSource) => Promise<unknown>) => write(async () => send(await read())),
  };
}
