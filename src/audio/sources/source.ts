import type { Compressor } from "../dsp/compressor";

export type Deesser = { enabled: boolean; frequency: number; sensitivity: number; reduction: number; selectivity: number };
export type NoiseGate = { enabled: boolean; threshold: number; holdMs: number; attackMs: number; releaseMs: number };

/** Gains are in dB, the delay in milliseconds, frequencies in Hz. */
export type AurixSource = {
  id: number;
  name: string;
  /** Written as true to bring a slot into use. */
  isActive: boolean;
  sourceType: number;
  physicalInput: number;
  /** What feeds a masking source, in place of an input. */
  generatorType: number;
  sineFrequency: number;
  isMono: boolean;
  phantomPower: boolean;
  preAmpGain: number;
  gain: number;
  delay: number;
  phaseInverted: [left: boolean, right: boolean];
  isMuted: boolean;
  eqEnabled: boolean;
  compressor: Compressor;
  deesser: Deesser;
  gate: NoiseGate;
  feedbackCancellerEnabled: boolean;
  feedbackCancellerMode: number;
};

export const SourceType = { Mic: 0, Line: 1, Castline: 2, Masking: 3 } as const;

/** By `sourceType`. */
export const aurixSourceTypeNames = ["Mic", "Line", "Castline", "Masking"];

/** Its id also stands for "no input" and "no generator". */
export const aurixNoSelectionSource = { id: 255, name: "No Selection" };

export const sourceCount = 16;
export const SINE_GENERATOR = 3;

/** These have a preamplifier and signal processing. */
export const isMicOrLine = ({ sourceType }: AurixSource) => sourceType === SourceType.Mic || sourceType === SourceType.Line;

/** What a new slot shows until the device has been read again. */
export function defaultSource(id: number): AurixSource {
  return {
    id,
    name: `Source ${id + 1}`,
    isActive: true,
    sourceType: SourceType.Mic,
    physicalInput: aurixNoSelectionSource.id,
    generatorType: aurixNoSelectionSource.id,
    sineFrequency: 1000,
    isMono: true,
    phantomPower: false,
    preAmpGain: 0,
    gain: 0,
    delay: 0,
    phaseInverted: [false, false],
    isMuted: false,
    eqEnabled: false,
    compressor: { enabled: false, threshold: -24, ratio: 2, makeUp: 0, attackMs: 200, releaseMs: 400 },
    deesser: { enabled: false, frequency: 6000, sensitivity: 50, reduction: 6, selectivity: 5 },
    gate: { enabled: false, threshold: -60, holdMs: 100, attackMs: 10, releaseMs: 200 },
    feedbackCancellerEnabled: false,
    feedbackCancellerMode: 0,
  };
}

export function toSourceRow({ id, name, sourceType, gain, isMuted, eqEnabled, isMono }: AurixSource) {
  return {
    id,
    sourceName: name,
    sourceType: aurixSourceTypeNames[sourceType] ?? "",
    gain: `${gain}dB`,
    volume: isMuted ? "Muted" : "On",
    eqEnabled: eqEnabled ? "On" : "Off",
    sound: isMono ? "Mono" : "Stereo",
  };
}
