/** `threshold` and `makeUp` are in dB. */
export type CompressorSettings = { threshold: number; ratio: number; makeUp: number; attackMs: number; releaseMs: number };
export type Compressor = CompressorSettings & { enabled: boolean };

/** What a form that holds a `CompressorBlock` keeps under "compressor". */
export type CompressorValues = CompressorSettings & { compressorEnabled: boolean };

export const toCompressorValues = ({ enabled, ...settings }: Compressor): CompressorValues => ({ ...settings, compressorEnabled: enabled });

export const toCompressor = ({ compressorEnabled = false, ...settings }: CompressorValues): Compressor => ({
  ...settings,
  enabled: compressorEnabled,
});

export const FLOOR_DB = -90;
const INPUT_COUNT = 100;
const INPUT_STEP_DB = 0.9;
const INPUTS_PER_POINT = 5;

const mean = (levels: number[]) => levels.reduce((sum, level) => sum + level, 0) / levels.length;

/** Output level against a rising input level. Attack and release are the thousandths of the way to the target taken per step. */
export function compressorCurve({ threshold, ratio, makeUp, attackMs, releaseMs }: CompressorSettings) {
  const inputs = Array.from({ length: INPUT_COUNT }, (_, step) => FLOOR_DB + INPUT_STEP_DB * step);
  const outputs: number[] = [];
  for (const input of inputs) {
    const last = outputs.at(-1) ?? FLOOR_DB;
    // A compressor that was never set up has the ratio 0.
    const target = threshold + (input - threshold) / (ratio || 1) + makeUp;
    const share = (target > last ? attackMs : releaseMs) / 1000;
    outputs.push(input < threshold ? input + makeUp : last + share * (target - last));
  }
  return Array.from({ length: INPUT_COUNT / INPUTS_PER_POINT }, (_, point) => {
    const run = [point * INPUTS_PER_POINT, (point + 1) * INPUTS_PER_POINT];
    return { x: mean(inputs.slice(...run)), y: mean(outputs.slice(...run)) };
  });
}
