import { isSameData } from "~/services/isSameData";
import { type CompressorValues, toCompressor, toCompressorValues } from "../dsp/compressor";
import { type AurixSource, type Deesser, defaultSource, type NoiseGate } from "../sources/source";

export type SourceDspValues = {
  compressor: CompressorValues;
  deesser: Deesser;
  gate: NoiseGate;
  feedbackCanceller: { enabled: boolean; mode: number };
};

/** A block that the record lacks starts from the defaults, switched off. */
export function toSourceDspValues(source: AurixSource): SourceDspValues {
  const { compressor, deesser, gate, feedbackCancellerEnabled, feedbackCancellerMode } = { ...defaultSource(source.id), ...source };
  return {
    compressor: toCompressorValues(compressor),
    deesser,
    gate,
    feedbackCanceller: { enabled: feedbackCancellerEnabled, mode: feedbackCancellerMode },
  };
}

/**
 * All fields of the record but its address, in their stored order, with the form's blocks in their places. One that the record lacks
 * is added only if it was edited.
 */
export function withSourceDspValues(source: AurixSource & { deviceId?: string }, values: SourceDspValues): Partial<AurixSource> {
  const { id, deviceId, compressor, ...fields } = source;
  const blocks = {
    compressor: { ...compressor, ...toCompressor(values.compressor) },
    deesser: values.deesser,
    gate: values.gate,
    feedbackCancellerEnabled: values.feedbackCanceller.enabled,
    feedbackCancellerMode: values.feedbackCanceller.mode,
  };
  const defaults: Record<string, unknown> = defaultSource(id);
  const sent = Object.entries(blocks).filter(([name, block]) => name in source || !isSameData(block, defaults[name]));
  return { ...fields, ...Object.fromEntries(sent) };
}
