/*
 * Defines the service calls for a stream's areas of interest and keeps their cached answers in
 * step with writes. Reads come as a whole list or as one area's detection settings, and writes
 * replace the list or update one area. Each write prepares patches for the cached records it
 * touches and also invalidates the list, so that it is read again.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { get, getListUnder, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { Point } from "../drawing/outline";
import type { RegionDetectionConfig, RegionDetections, RegionOfInterest } from "./regions";

/** `streamIndex` is the channel number minus 1. */
export type Stream = { deviceId: string; streamIndex: number };

type Region = Stream & { regionId: number };
type RegionList = { regionsOfInterest: RegionOfInterest[] };
type RegionUpdate = Region & Partial<RegionDetections> & { points: Point[]; regionName?: string; packageDetection?: true };

/**
 * Only the list query provides this tag. One area's detection settings are not read again through
 * it, so the patch in the single-area write has to keep them current.
 */
const REGIONS = "oculinRegionsofinterestV1";

const readApi = api.enhanceEndpoints({ addTagTypes: [REGIONS] }).injectEndpoints({
  endpoints: (build) => ({
    regionsOfInterest: build.query<RegionList, Stream>({
      query: getListUnder("regionsOfInterest")("v1/oculin/regionsofinterest"),
      providesTags: [REGIONS],
    }),
    getOculinRegionofinterestV1: build.query<RegionDetectionConfig, Region>({ query: get("v1/oculin/regionofinterest") }),
  }),
});
/**
 * The reads are injected first because the mutations below need these endpoints to name the cached
 * records they patch.
 */
const { regionsOfInterest, getOculinRegionofinterestV1 } = readApi.endpoints;

const regionsApi = readApi.injectEndpoints({
  endpoints: (build) => ({
    /** Replaces the stream's whole list. */
    updateRegionsOfInterest: build.mutation<ServiceAnswer, Stream & RegionList>({
      query: put("v1/oculin/regionsofinterest"),
      invalidatesTags: [REGIONS],
      // What remains after taking out the stream's two keys is the new list, which overwrites the
      // cached one.
      onQueryStarted({ deviceId, streamIndex, ...written }, mutation) {
        const replace = patchOne(regionsOfInterest, { deviceId, streamIndex }, (list) => Object.assign(list, written));
        patchOnSuccess(mutation, reportedLate(replace));
      },
    }),
    putOculinRegionofinterestV1: build.mutation<ServiceAnswer, RegionUpdate>({
      query: put("v1/oculin/regionofinterest"),
      invalidatesTags: [REGIONS],
      // `packageDetection` is left out of the cached settings, while `regionName` stays within
      // `detections` and is stored with them.
      onQueryStarted({ deviceId, streamIndex, regionId, points, packageDetection: _derived, ...detections }, mutation) {
        const { regionName } = detections;
        const stream = { deviceId, streamIndex };
        const setArea = patchOne(regionsOfInterest, stream, (list) => {
          const others = list.regionsOfInterest.filter(({ id }) => id !== regionId);
          const before = list.regionsOfInterest.find(({ id }) => id === regionId);
          // Fields the service added to the area survive through `before`, and its name is kept
          // when the update brings none. For a new area `before` is undefined, which spreads to
          // nothing.
          const area = { ...before, id: regionId, name: regionName ?? before?.name, points };
          // Sorting restores the id order: with 0 and 2 cached, saving 1 gives 0, 2, 1 and then 0,
          // 1, 2.
          list.regionsOfInterest = [...others, area].sort((a, b) => a.id - b.id);
        });
        const setDetections = patchOne(getOculinRegionofinterestV1, { ...stream, regionId }, (stored) => Object.assign(stored, detections));
        patchOnSuccess(mutation, reportedLate(setArea), reportedLate(setDetections));
      },
    }),
  }),
});

export const { useUpdateRegionsOfInterestMutation, usePutOculinRegionofinterestV1Mutation, useRegionsOfInterestQuery } = regionsApi;

export const storedRegions = (stream: Stream) => storedRecord(regionsOfInterest, stream);
export const storedRegionDetection = (region: Region) => storedRecord(getOculinRegionofinterestV1, region);
