import { api } from "~/services/api";
import { optimistically, patchOne, reportedLate } from "~/services/cachePatches";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { getNamedList, type OfDevice } from "../aurixRequests";
import { type AurixZone, type Crossover, defaultCrossover } from "./zone";

type ZoneWrite = OfDevice & { id: number | string; crossover?: Partial<Crossover> } & Partial<Omit<AurixZone, "id" | "crossover">>;

const zoneListTags = (deviceId: string) => [deviceId, "LIST"].map((id) => ({ type: "aurixZonesV1" as const, id }));

export const zonesApi = api.enhanceEndpoints({ addTagTypes: ["aurixZonesV1", "aurixZoneV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getAurixZonesV1: build.query<{ zones: AurixZone[] }, OfDevice>({
      query: getNamedList("v1/aurix/zones", "zones"),
      providesTags: (_answer, _failure, { deviceId }) => zoneListTags(deviceId),
    }),
    postAurixZoneV1: build.mutation<ServiceAnswer, ZoneWrite>({
      query: post("v1/aurix/zone"),
      invalidatesTags: (_answer, _failure, { deviceId, id }) => [{ type: "aurixZoneV1", id }, ...zoneListTags(deviceId)],
      onQueryStarted({ deviceId, id, crossover, ...fields }, mutation): void {
        const patch = patchOne(zonesApi.endpoints.getAurixZonesV1, { deviceId }, ({ zones }) => {
          const zone = zones.find((one) => one.id === Number(id));
          if (!zone) return;
          if (crossover) zone.crossover = { ...(zone.crossover ?? defaultCrossover), ...crossover };
          else Object.assign(zone, fields);
        });
        optimistically(mutation, reportedLate(patch));
      },
    }),
  }),
});

export const { useGetAurixZonesV1Query, usePostAurixZoneV1Mutation } = zonesApi;

export const storedZones = (deviceId: string) => storedRecord(zonesApi.endpoints.getAurixZonesV1, { deviceId });
