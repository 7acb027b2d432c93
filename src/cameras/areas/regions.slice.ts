import { api } from "~/services/api";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { Point } from "../drawing/outline";
import type { RegionDetectionConfig, RegionDetections, RegionOfInterest } from "./regions";

/** `streamIndex` is the channel number minus 1. */
export type Stream = { deviceId: string; streamIndex: number };

type Region = Stream & { regionId: number };
type RegionList = { regionsOfInterest: RegionOfInterest[] };
type RegionUpdate = Region & Partial<RegionDetections> & { points: Point[]; regionName?: string; packageDetection?: true };

const REGIONS = "oculinRegionsofinterestV1";

const hasRegions = (answer: unknown) => Array.isArray((answer as Partial<RegionList>).regionsOfInterest);

const regionsApi = api.enhanceEndpoints({ addTagTypes: [REGIONS] }).injectEndpoints({
  endpoints: (build) => ({
    regionsOfInterest: build.query<RegionList, Stream>({
      query: (stream) => ({ ...get("v1/oculin/regionsofinterest")(stream), isUsable: hasRegions }),
      providesTags: [REGIONS],
    }),
    /** Replaces the stream's whole list. */
    updateRegionsOfInterest: build.mutation<ServiceAnswer, Stream & RegionList>({
      query: put("v1/oculin/regionsofinterest"),
      invalidatesTags: [REGIONS],
    }),
    getOculinRegionofinterestV1: build.query<RegionDetectionConfig, Region>({ query: get("v1/oculin/regionofinterest") }),
    putOculinRegionofinterestV1: build.mutation<ServiceAnswer, RegionUpdate>({
      query: put("v1/oculin/regionofinterest"),
      invalidatesTags: [REGIONS],
    }),
  }),
});

export const { useUpdateRegionsOfInterestMutation, usePutOculinRegionofinterestV1Mutation, useRegionsOfInterestQuery } = regionsApi;

export const storedRegions = (stream: Stream) => storedRecord(regionsApi.endpoints.regionsOfInterest, stream);
export const storedRegionDetection = (region: Region) => storedRecord(regionsApi.endpoints.getOculinRegionofinterestV1, region);
