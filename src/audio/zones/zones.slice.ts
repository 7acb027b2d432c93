/*
 * Defines the requests that read a device's zones and change one of them, and keeps the cached
 * list in step with the changes. A write patches the cached zone while it is under way, and its
 * tags then mark the list as out of date, so that it is read again. `storedZones` gives access to
 * the same cached list outside the query hook.
 */
import { api } from "~/services/api";
import { optimistically, patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { getListUnder, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { withLists } from "~/services/withLists";
import type { OfDevice } from "../aurixRequests";
import { type AurixZone, type Crossover, defaultCrossover } from "./zone";

type ZoneList = { zones: AurixZone[] };

/**
 * Apart from the ids, a write carries only the fields that change. `id` may be a string, so it is
 * made a number before it is compared with the ids in the list.
 */
type ZoneWrite = OfDevice & { id: number | string; crossover?: Partial<Crossover> } & Partial<Omit<AurixZone, "id" | "crossover">>;

const zoneListTags = (deviceId: string) => [deviceId, "LIST"].map((id) => ({ type: "aurixZonesV1" as const, id }));

export const zonesApi = api.enhanceEndpoints({ addTagTypes: ["aurixZonesV1", "aurixZoneV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getAurixZonesV1: build.query<ZoneList, OfDevice>({
      query: getListUnder("zones")("v1/aurix/zones"),
      transformResponse: (answer: ZoneList) => ({ ...answer, zones: answer.zones.map((zone) => withLists(zone, "physicalOutput")) }),
      providesTags: (_answer, _failure, { deviceId }) => zoneListTags(deviceId),
    }),
    postAurixZoneV1: build.mutation<ServiceAnswer, ZoneWrite>({
      query: post("v1/aurix/zone"),
      invalidatesTags: (_answer, _failure, { deviceId, id }) => [{ type: "aurixZoneV1", id }, ...zoneListTags(deviceId)],
      onQueryStarted({ deviceId, id, crossover, ...fields }, mutation): void {
        const patchZone = (change: (zone: AurixZone) => void) =>
          reportedLate(
            patchOne(zonesApi.endpoints.getAurixZonesV1, { deviceId }, ({ zones }) => {
              const zone = zones.find((one) => one.id === Number(id));
              // A zone that is just being brought into use isn't in the list yet. Nothing is
              // patched then, and it appears with a later read.
              if (zone) change(zone);
            }),
          );
        const withFields = patchZone((zone) => Object.assign(zone, fields));
        if (!crossover) {
          optimistically(mutation, withFields);
          return;
        }

        // A partial crossover is merged into the zone's own, or into the defaults if it has none:
        // `{ enabled: true }` alone gives a frequency of 150 and 0 for slope and type.
        // `Object.assign` would have dropped the settings that weren't sent.
        const withCrossover = patchZone((zone) => {
          zone.crossover = { ...(zone.crossover ?? defaultCrossover), ...crossover };
        });
        optimistically(mutation, withCrossover);
        // What is sent beside a crossover shows only once it has been accepted.
        patchOnSuccess(mutation, withFields);
      },
    }),
  }),
});

export const { useGetAurixZonesV1Query, usePostAurixZoneV1Mutation } = zonesApi;

export const storedZones = (deviceId: string) => storedRecord(zonesApi.endpoints.getAurixZonesV1, { deviceId });
