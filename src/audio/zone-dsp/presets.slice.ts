import { api } from "~/services/api";
import { storedRecord } from "~/services/storedRecord";
import { getNamedList, type OfDevice } from "../aurixRequests";
import type { AurixBiquad } from "./biquads.slice";

export type AurixPreset = { id: number; name: string; type: number };

/** A band's `id` is the `biquadId` of the band that it sets. */
export type AurixPresetDetail = {
  biquads: (Omit<AurixBiquad, "biquadId"> & { id: number })[];
  crossover?: { enabled: boolean; frequency: number; slope: number; filterType: number };
};

type PresetList = { presets: AurixPreset[] };

const ROOM_PRESET_TYPE = 2;

const presetsApi = api.enhanceEndpoints({ addTagTypes: ["aurixPresetsV1", "aurixPresetV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getAurixPresetsV1: build.query<PresetList, OfDevice>({
      query: getNamedList("v1/aurix/presets", "presets"),
      transformResponse: (answer: PresetList) => ({ ...answer, presets: answer.presets.filter(({ type }) => type === ROOM_PRESET_TYPE) }),
      providesTags: ["aurixPresetsV1"],
    }),
    fetchAurixPreset: build.query<AurixPresetDetail, OfDevice & { presetId: string }>({
      query: getNamedList("v1/aurix/preset", "biquads"),
      providesTags: ["aurixPresetV1"],
    }),
  }),
});

export const { useFetchAurixPresetQuery } = presetsApi;

export const storedPresets = (deviceId: string) => storedRecord(presetsApi.endpoints.getAurixPresetsV1, { deviceId });
