/*
 * Turns raw readings into the texts, percentages and warning colours of the status tiles. A
 * reading may be a number, a numeric string or a finished text, so the functions for durations and
 * temperatures first let finished texts through and only then calculate. A missing reading comes
 * out as "" or undefined, which callers use to fall back on another field or to drop the tile.
 */
import { formatServiceTime } from "~/services/format/formatServiceTime";
import { listOf } from "~/services/listOf";
import type { DetailsRecord } from "../detailsRecord";
import type { Reading } from "./StatusFields";

/**
 * 0 and false count as set, which a plain truth test would lose.
 */
export const isSet = <Value>(value: Value): value is NonNullable<Value> => value !== undefined && value !== null && value !== "";

/** "42%" reads as 42. Nothing for what does not start with a number. */
export function numberOf(reading: unknown): number | undefined {
  const number = Number.parseFloat(String(reading));
  return Number.isFinite(number) ? number : undefined;
}

/**
 * The whole string has to be non-numeric: "12" is calculated with, "12d 4h" is passed on. An empty
 * string converts to 0, so it isn't finished text, and `numberOf` then finds nothing in it.
 */
const isFinishedText = (reading: Reading | undefined): reading is string => typeof reading === "string" && Number.isNaN(Number(reading));

export const toFahrenheit = (celsius: number) => Math.round((celsius * 9) / 5 + 32);

export const dateText = (time: string | undefined, siteZone?: string) => formatServiceTime(time, "MM/DD/YYYY h:mm A", siteZone);

/** The two largest units: "12d 4h". Devices report -1 when they don't know. */
export function durationText(seconds: Reading | undefined): string {
  if (isFinishedText(seconds)) return seconds;
  // A missing reading is treated like -1, which floors to -1 minutes and ends as "". 90000 s make
  // 1500 minutes, then 25 hours, hence "1d 1h".
  const minutes = Math.floor((numberOf(seconds) ?? -1) / 60);
  const hours = Math.floor(minutes / 60);
  if (minutes < 0) return "";
  if (hours >= 24) return `${Math.floor(hours / 24)}d ${hours % 24}h`;
  return hours > 0 ? `${hours}h ${minutes % 60}m` : `${minutes}m`;
}

/**
 * Finished text has to be ruled out first, since `numberOf` would read "45°C" as 45. Such a text
 * is shown without a colour.
 */
function degreesFahrenheit(celsius: Reading | undefined): number | undefined {
  const degrees = isFinishedText(celsius) ? undefined : numberOf(celsius);
  return degrees === undefined ? undefined : toFahrenheit(degrees);
}

export function temperatureText(celsius: Reading | undefined): string {
  if (isFinishedText(celsius)) return celsius;
  const fahrenheit = degreesFahrenheit(celsius);
  return fahrenheit === undefined ? "" : `${fahrenheit}°F`;
}

/**
 * Both limits belong to the higher level: with 70 and 90, a level of 70 warns and 90 is an error.
 */
function levelColor(level: number | undefined, high: number, critical: number) {
  if (level === undefined || level < high) return undefined;
  return level < critical ? "ink.warning" : "ink.error";
}

/**
 * The limits are in Fahrenheit because the level is converted first; they equal 70 °C and 85 °C.
 */
export const componentTemperature = (celsius: Reading | undefined) => ({
  value: temperatureText(celsius),
  color: levelColor(degreesFahrenheit(celsius), 158, 185),
});

const load = (percent: number | undefined) => ({
  value: percent === undefined ? "" : `${Math.round(percent)}%`,
  color: levelColor(percent, 70, 90),
});

export const cpuLoad = ({ cpuUsage, system }: DetailsRecord) => load(numberOf(cpuUsage ?? system?.cpuUsage));

export function memoryLoad({ memoryUsage, memoryFree, memoryUsed, system }: DetailsRecord) {
  const free = numberOf(memoryFree ?? system?.memFree);
  const used = numberOf(memoryUsed ?? system?.memUsed);
  // A reported percentage wins over the ratio: 95 used and 5 free give 95%. Requiring a non-zero
  // `used` also keeps 0 / 0 out.
  return load(numberOf(memoryUsage) ?? (used && free !== undefined ? (100 * used) / (used + free) : undefined));
}

/**
 * Without a total, the radios' counts are added up. If no radio has one the result is undefined,
 * not 0, so no tile claims that nobody is connected.
 */
export function clientCount({ clients, radios }: DetailsRecord): number | undefined {
  if (isSet(clients)) return Array.isArray(clients) ? clients.length : clients;
  const counts = listOf(radios).flatMap((radio) => radio.clients ?? []);
  return counts.length > 0 ? counts.reduce((sum, count) => sum + count) : undefined;
}

export function powerUtilizationText({ type, hasPoe, budgetUtilization, poeBudget }: DetailsRecord): string {
  if (type !== "SWITCH" || !hasPoe) return "";
  // A missing or negative utilization falls through to the PoE budget, where 31 of 130 gives 24%.
  // A total of 0 gives no text instead of a division by zero.
  const percent = numberOf(budgetUtilization) ?? -1;
  if (percent >= 0) return `${Math.round(percent)}%`;
  const [used, total] = [numberOf(poeBudget?.used), numberOf(poeBudget?.total)];
  return used !== undefined && total ? `${Math.round((100 * used) / total)}%` : "";
}

/**
 * Reads "1 of 2", or just "1" when the number of slots is unknown.
 */
export function powerSuppliesText({ psuStatus }: DetailsRecord): string {
  return isSet(psuStatus?.installed) ? [psuStatus.installed, psuStatus.slots].filter(isSet).join(" of ") : "";
}
