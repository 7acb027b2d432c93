import { browserZoneName, wallTimeIn } from "~/services/time-zones/siteClock";

/** `value` is in dB. */
export type Reading = { time: string; value: number };

/** `increment` is in minutes, `threshold` in dB. */
export type NoiseChartProps = { title?: string; increment?: number; threshold?: number; points?: Reading[] };

export type TimeRange = { minTime: number; maxTime: number };

export const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;

export const DEFAULT_THRESHOLD_DB = 70;
export const ALERT_COLOR = "rgba(255,87,34,1)";
export const timeOf = ({ time }: Reading) => Date.parse(time);

const isWhole = (reading: Partial<Reading>): reading is Reading => reading.time !== undefined && reading.value !== undefined;

/** The charts draw wall times, which are held as UTC. A plate without a site shows the viewer's. */
export const atSite = (readings: Partial<Reading>[], siteZone?: string) =>
  readings.filter(isWhole).map((reading): Reading => {
    const wallTime = wallTimeIn(siteZone || browserZoneName(), timeOf(reading));
    return { ...reading, time: wallTime?.toISOString() ?? reading.time };
  });

export const sortReadingsByTime = (readings: Reading[]) => readings.toSorted((a, b) => timeOf(a) - timeOf(b));

const hourBefore = (time: number) => Math.floor(time / HOUR_MS) * HOUR_MS;
const hourAfter = (time: number) => (hourBefore(time) === time ? time : hourBefore(time) + HOUR_MS);

/** Of sorted readings, of which there is at least one. Never shorter than an hour. */
export function getHourAlignedRange(readings: Reading[]): TimeRange {
  const minTime = hourBefore(timeOf(readings[0]));
  return { minTime, maxTime: Math.max(hourAfter(timeOf(readings[readings.length - 1])), minTime + HOUR_MS) };
}

export function buildTimeTicks(start: number, end: number, stepMinutes: number) {
  const ticks: string[] = [];
  for (let time = hourBefore(start); time <= hourAfter(end); time += stepMinutes * MINUTE_MS) ticks.push(new Date(time).toISOString());
  return ticks;
}

/** The extremes of the readings, stretched to reach from 50 dB to `top`. */
export function valueRange(readings: Reading[], top: number) {
  return {
    lowest: readings.reduce((low, { value }) => Math.min(low, value), 50),
    highest: readings.reduce((high, { value }) => Math.max(high, value), top),
  };
}
