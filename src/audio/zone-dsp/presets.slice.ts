/*
 * Reads the presets of a device: the list, and the details of one preset with its bands and
 * perhaps a crossover. The list is cut down to a single type before it is cached, so its readers
 * never meet the other types. Components get the details through a hook, while the list is reached
 * through `storedPresets`.
 */
import { api } from "~/services/api";
import { getListUnder } from "~/services/requests";
import { storedRecord } from "~/services/storedRecord";
import type { OfDevice } from "../aurixRequests";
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
      query: getListUnder("presets")("v1/aurix/presets"),
      // A zone may name a preset that is dropped here; its form then opens on "None".
      transformResponse: (answer: PresetList) => ({ ...answer, presets: answer.presets.filter(({ type }) => type === ROOM_PRESET_TYPE) }),
      providesTags: ["aurixPresetsV1"],
    }),
    fetchAurixPreset: build.query<AurixPresetDetail, OfDevice & { presetId: string }>({
      query: getListUnder("biquads")("v1/aurix/preset"),
      providesTags: ["aurixPresetV1"],
    }),
  }),
});

export const { useFetchAurixPresetQuery } = presetsApi;

export const storedPresets = (deviceId: string) => storedRecord(presetsApi.endpoints.getAurixPresetsV1, { deviceId });
