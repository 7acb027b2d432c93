import type { Compressor } from "../dsp/compressor";

export type Crossover = { enabled: boolean; frequency: number; crossoverSlope: number; crossoverFilterType: number };

/** Levels are in dB, the delay in milliseconds. */
export type AurixZone = {
  id: number;
  name: string;
  /** Written as true to bring a slot into use. */
  isActive: boolean;
  isMono: boolean;
  /** Line outputs, from 0. A stereo zone lists only the first output of each pair. */
  physicalOutput: number[];
  outputGain: number;
  isMuted: boolean;
  turnOnVolume?: number;
  maxVolume?: number;
  delay?: number;
  /** The id of a source or of a mix. */
  source: number;
  preset: number;
  eqEnabled: boolean;
  crossover?: Crossover;
  compressor?: Compressor;
};

/** By `outputGain`. */
export const outputGainLevels = [
  { config: "-10 dBV", type: "(Consumer)", value: 0 },
  { config: "0 dBu", type: "(Line)", value: 1 },
  { config: "+4 dBu", type: "(Professional)", value: 2 },
  { config: "+10 dBu", type: "(High)", value: 3 },
];

export const zoneCount = 8;
export const outputCount = 8;
export const noRoomPreset = -1;

export const defaultCrossover: Crossover = { enabled: false, frequency: 150, crossoverSlope: 0, crossoverFilterType: 0 };

type Wiring = Pick<AurixZone, "physicalOutput" | "isMono">;

/** A stereo zone's `output` is the first of a pair. It may still have the second, from when it was mono. */
export const isOutputSelected = (output: number, { physicalOutput, isMono }: Wiring) =>
  physicalOutput.some((own) => own === output || (!isMono && own === output + 1));

export const toggleOutput = (output: number, { physicalOutput, isMono }: Wiring) =>
  isOutputSelected(output, { physicalOutput, isMono })
    ? physicalOutput.filter((own) => !isOutputSelected(output, { physicalOutput: [own], isMono }))
    : [...physicalOutput, output];

export function widenToOutputPairs(outputs: number[]) {
  return [...new Set(outputs.flatMap((output) => [output, output % 2 === 0 ? output + 1 : output - 1]))];
}

export type OutputOption = { config: string; value: number; disabled: boolean };

/** The single outputs or pairs that a zone is offered; those that other zones play on are disabled. */
export function determineOptionsOutput(zones: Wiring[], ownZone: Wiring): OutputOption[] {
  const { isMono } = ownZone;
  const taken = zones.flatMap(({ physicalOutput, isMono: isOtherMono }) =>
    isMono && isOtherMono ? physicalOutput : widenToOutputPairs(physicalOutput),
  );
  return Array.from({ length: isMono ? outputCount : Math.ceil(outputCount / 2) }, (_, position) => {
    const value = isMono ? position : 2 * position;
    return {
      config: isMono ? `Line Out ${value + 1}` : `Line Out ${value + 1}/${value + 2}`,
      value,
      disabled: taken.includes(value) && !isOutputSelected(value, ownZone),
    };
  });
}
