import { frequencyPosition } from "./eqAxes";

/** `index` is the band's identity and the address of its changes. `freq` is in Hz, `gain` in dB. */
export type EqBand = { index: number; enabled: boolean; freq: number; q: number; gain: number; biquadId?: number };
export type EqCurveItem = { frequency: number; gain: number; q: number; biquadId: number };
export type CurvePoint = { x: number; y: number };

type Shape = Pick<EqBand, "freq" | "q" | "gain" | "biquadId">;

/** A band without a frequency or a Q does nothing and is left out. */
export function toEqCurveItems(bands: Shape[]): EqCurveItem[] {
  return bands
    .filter(({ freq, q }) => freq > 0 && q > 0)
    .map(({ freq, gain, q, biquadId = 0 }) => ({ frequency: freq, gain, q, biquadId }));
}

const GRID_FACTOR = 1.05172171;
const GRID_END_HZ = 30_000;

function frequencyGrid() {
  const grid: number[] = [];
  let left = 0;
  while (left < GRID_END_HZ) {
    const right = (left || 1) * GRID_FACTOR;
    for (const quarter of [0, 1, 2, 3]) grid.push(left + ((right - left) * quarter) / 4);
    left = right;
  }
  return [...grid, left];
}

const GRID_HZ = frequencyGrid();

/** The analogue prototype of the cookbook's peaking filter: it needs no sample rate, and does not fold back at the top of the grid. */
export function peakingResponseDb({ frequency, gain, q }: Omit<EqCurveItem, "biquadId">, atHz: number) {
  if (!(frequency > 0 && q > 0)) return 0;
  const amplitude = 10 ** (gain / 40);
  const ratio = atHz / frequency;
  const detuning = (1 - ratio ** 2) ** 2;
  return 10 * Math.log10((detuning + ((ratio * amplitude) / q) ** 2) / (detuning + (ratio / (amplitude * q)) ** 2));
}

/** The summed response in dB over the x scale. Every band counts as a peaking filter. */
export function buildEqCurvePoints(items?: EqCurveItem[]): CurvePoint[] {
  if (!items) return [];
  return GRID_HZ.map((hz) => ({ x: frequencyPosition(hz), y: items.reduce((sum, item) => sum + peakingResponseDb(item, hz), 0) }));
}
