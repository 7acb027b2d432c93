export type Tick = [position: number, label: string];

/** Colours are CSS colours. */
type Axis = { min: number; max: number; ticks: Tick[]; tickColor: string };

/** `minValue` and `maxValue` are the frequencies, in Hz, between which the band editors work under this axis. */
export type EqXAxis = Axis & { minValue: number; maxValue: number };

export type EqGraphOptions = {
  xaxis: EqXAxis;
  yaxis: Axis;
  grid: { lineColor: string; backgroundTextColor: string; pointSize: string };
};

export type FrequencyLimits = { min: number; max: number };

export const FULL_AXIS_HZ = 30_000;

/** Readable on both themes. */
const TICK_COLOR = "#8c8c8c";

/** The x scale counts decades from 10 Hz. */
export const frequencyPosition = (hz: number) => Math.log10(Math.max(hz, 1) / 10);

function frequencyTick(digit: number, decadeHz: number): Tick {
  const hz = digit * decadeHz;
  const isLabelled = [1, 2, 3, 5].includes(digit) && hz > 10 && hz < FULL_AXIS_HZ;
  const label = hz < 1000 ? String(hz) : `${hz / 1000}k`;
  return [frequencyPosition(hz), isLabelled ? label : ""];
}

const frequencyTicks = [10, 100, 1000, 10_000].flatMap((decadeHz) =>
  [1, 2, 3, 4, 5, 6, 7, 8, 9].map((digit) => frequencyTick(digit, decadeHz)),
);

/** The axis from 10 Hz to a frequency at which a tick stands. */
export function xAxisUpTo(hz: number): EqXAxis {
  const max = frequencyPosition(hz);
  const ticks = frequencyTicks.filter(([position]) => position <= max);
  return { min: 0, max, ticks, tickColor: TICK_COLOR, minValue: 20, maxValue: Math.min(hz, 20_000) };
}

export const defaultXAxis = xAxisUpTo(FULL_AXIS_HZ);

export const defaultYAxis: Axis = {
  min: -18,
  max: 18,
  ticks: [-12, -6, 0, 6, 12].map((db) => [db, String(db)]),
  tickColor: TICK_COLOR,
};

export const frequencyLimitsOf = ({ minValue, maxValue }: EqXAxis): FrequencyLimits => ({ min: minValue, max: maxValue });

/** NaN for an unlabelled tick. */
const labelHz = (label: string) => Number.parseFloat(label) * (/k$/i.test(label) ? 1000 : 1);

/** The default axis, cut one tick after the last label that `maxXValue` or the highest band reaches. */
export function getXAxis(items: { frequency: number }[], maxXValue?: number): EqXAxis {
  if (!maxXValue || maxXValue === FULL_AXIS_HZ) return defaultXAxis;
  const top = Math.max(maxXValue, ...items.map(({ frequency }) => frequency));
  const lastLabelled = defaultXAxis.ticks.findLastIndex(([, label]) => labelHz(label) <= top);
  const ticks = defaultXAxis.ticks.slice(0, Math.max(lastLabelled, 0) + 2);
  return { ...defaultXAxis, ticks, max: ticks[ticks.length - 1][0], maxValue: top };
}
