import { isSameData } from "~/services/isSameData";
import { type Compressor, type CompressorValues, toCompressor, toCompressorValues } from "../dsp/compressor";
import type { EqBand } from "../eq/eqResponse";
import { type AurixZone, defaultCrossover, noRoomPreset } from "../zones/zone";
import type { PartialBiquad } from "./biquads.slice";
import type { AurixPreset, AurixPresetDetail } from "./presets.slice";

/** `index` is the `biquadId`, not the place in the list, which lacks the bands that could not be read. */
export type ZoneBand = EqBand & { biquadId: number; filter: number };

export type ZoneDspValues = {
  basicDsp: { enabled: boolean; eqPreset: number; bands: ZoneBand[] };
  /** The frequency is text once it has been edited. */
  crossover: { crossoverEnabled: boolean; frequency: number | string; crossoverSlope: number; crossoverFilterType: number };
  compressor: CompressorValues;
};

/** What the page read when it opened. Without the basic EQ, both lists are empty. */
export type StoredZoneDsp = { currentZone?: AurixZone; biquads: PartialBiquad[]; presets: AurixPreset[] };

const noCompressor: Compressor = { enabled: false, threshold: 0, ratio: 0, makeUp: 0, attackMs: 0, releaseMs: 0 };

function toZoneBand({ biquadId, enabled = false, frequency = 0, filter = 0, gain = 0, q = 0 }: PartialBiquad): ZoneBand {
  return { index: biquadId, biquadId, enabled, freq: frequency, filter, gain, q };
}

export function toZoneDspValues({ currentZone: zone, biquads, presets }: StoredZoneDsp): ZoneDspValues {
  const { enabled: crossoverEnabled, ...crossover } = { ...defaultCrossover, ...zone?.crossover };
  return {
    basicDsp: {
      enabled: zone?.eqEnabled ?? false,
      eqPreset: presets.find(({ id }) => id === zone?.preset)?.id ?? noRoomPreset,
      bands: biquads.map(toZoneBand),
    },
    crossover: { crossoverEnabled, ...crossover },
    compressor: toCompressorValues({ ...noCompressor, ...zone?.compressor }),
  };
}

/** `bands`, and those of `others` that it lacks. */
function filledUp(bands: ZoneBand[], others: ZoneBand[]) {
  const lacking = others.filter((other) => !bands.some(({ biquadId }) => biquadId === other.biquadId));
  return [...bands, ...lacking].sort((a, b) => a.biquadId - b.biquadId);
}

/** A preset also brings the bands that could not be read: it says all that there is to know of them. */
export function withPresetBands(bands: ZoneBand[], { biquads }: AurixPresetDetail) {
  const presetBands = biquads.map(({ id, ...band }) => toZoneBand({ ...band, biquadId: id }));
  return filledUp(presetBands, bands);
}

export const withLateBands = (bands: ZoneBand[], late: PartialBiquad[]) => filledUp(bands, late.map(toZoneBand));

const BAND_FIELDS = ["enabled", "freq", "filter", "gain", "q"] as const;

/** The bands that differ from what the device is known to hold, without the zeros that stand for what it doesn't tell. */
export function changedBiquads(bands: ZoneBand[], known: PartialBiquad[]): PartialBiquad[] {
  return bands.flatMap(({ biquadId, ...band }) => {
    const stored = known.find((biquad) => biquad.biquadId === biquadId);
    const shown = stored && toZoneBand(stored);
    if (BAND_FIELDS.every((field) => band[field] === shown?.[field])) return [];
    const { enabled, freq: frequency, filter, gain, q } = band;
    const told = Object.entries({ enabled, frequency, filter, gain, q }).filter(([name, value]) => value || !stored || name in stored);
    return [{ biquadId, ...Object.fromEntries(told) }];
  });
}

type Edited = { values: ZoneDspValues; biquads: PartialBiquad[] };

/** What was not edited goes back as it was read: the form has defaults for what the zone lacks, and "None" for a preset it can't offer. */
export function toZoneChange({ values, biquads }: Edited, read: StoredZoneDsp, hasBasicEq: boolean): Partial<AurixZone> {
  const { currentZone: zone } = read;
  const { basicDsp, crossover, compressor } = values;
  const shown = toZoneDspValues(read);
  const { crossoverEnabled, frequency, crossoverFilterType, crossoverSlope } = crossover;
  const hasOtherEq = biquads.length > 0 || basicDsp.eqPreset !== shown.basicDsp.eqPreset;
  return {
    ...(hasBasicEq && { eqEnabled: basicDsp.enabled, preset: hasOtherEq ? basicDsp.eqPreset : zone?.preset }),
    crossover: isSameData(crossover, shown.crossover)
      ? zone?.crossover
      : { enabled: crossoverEnabled, frequency: Number(frequency), crossoverFilterType, crossoverSlope },
    compressor: isSameData(compressor, shown.compressor) ? zone?.compressor : toCompressor(compressor),
  };
}
