/*
 * Defines the requests for noise readings and for the zone a wallplate watches, and adds them to
 * the shared api. Changing the zone touches two cached records: the mapping itself and the
 * device's details, which repeat the zone's id and name. The tags then have the mapping and the
 * readings read again.
 */
import { api } from "~/services/api";
import { mergeSettings, patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { devicesApi } from "~/services/slices/devices.slice";
import { storedRecord } from "~/services/storedRecord";
import type { OfDevice } from "../aurixRequests";
import type { Reading } from "./readings";

/** `currentZone` is empty while the plate watches none. */
type ZoneMapping = { zones?: { id: number; name: string }[]; currentZone: number | "" };

const ambientNoiseApi = api.enhanceEndpoints({ addTagTypes: ["aurixSplmaptozoneV1", "aurixSpldatareadrateV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getAurixSplreadingsV1: build.query<{ threshold?: number; readings?: Partial<Reading>[] }, OfDevice>({
      query: get("v1/aurix/splreadings"),
      // The threshold and the length of the history are set with the read rate, for the zone that is watched.
      providesTags: ["aurixSpldatareadrateV1", "aurixSplmaptozoneV1"],
    }),
    getAurixSplmaptozoneV1: build.query<ZoneMapping, OfDevice>({
      query: get("v1/aurix/splmaptozone"),
      providesTags: ["aurixSplmaptozoneV1"],
    }),
    postAurixSplmaptozoneV1: build.mutation<ServiceAnswer, OfDevice & { id: number }>({
      query: post("v1/aurix/splmaptozone"),
      // Runs as the request starts, before its answer is known.
      onQueryStarted({ deviceId, id }, mutation): void {
        // Looked up when the handler runs, because ambientNoiseApi is still being built while this
        // definition is evaluated.
        const { getAurixSplmaptozoneV1 } = ambientNoiseApi.endpoints;
        // The mutation carries just the id, so the zone's name is looked up in the cached mapping.
        // It is undefined if that mapping has not been read.
        const { data } = getAurixSplmaptozoneV1.select({ deviceId })(mutation.getState() as never);
        mergeSettings(mutation, getAurixSplmaptozoneV1, { deviceId, currentZone: id });
        // The plate's own record names its zone too, and leads to it.
        const zone = { linkedDspZoneId: id, linkedDspZoneName: data?.zones?.find((one) => one.id === id)?.name };
        const { getDevicesDetailsV1 } = devicesApi.endpoints;
        // Writes the id and name together into the device's record, so the two keep describing the
        // same zone.
        patchOnSuccess(mutation, reportedLate(patchOne(getDevicesDetailsV1, { deviceId }, (record) => Object.assign(record, zone))));
      },
      invalidatesTags: ["aurixSplmaptozoneV1"],
    }),
  }),
});

export const { useGetAurixSplreadingsV1Query, useGetAurixSplmaptozoneV1Query, usePostAurixSplmaptozoneV1Mutation } = ambientNoiseApi;

/**
 * Ties a stored record to one device's mapping; the widget sends its post through this record's
 * write.
 */
export const storedZoneMapping = (deviceId: string) => storedRecord(ambientNoiseApi.endpoints.getAurixSplmaptozoneV1, { deviceId });
