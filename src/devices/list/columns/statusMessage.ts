/*
 * Words the status message of a device and sorts such messages by the time they mention. The
 * comparator gets only the finished text, so it reads the time back out of it: a change of wording
 * in one half must be matched in the other.
 */
import { ConnectionState } from "~/services/devices/ConnectionState";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { formatTimeSince } from "~/services/format/formatTimeSince";
import { compareValues } from "~/ui/grid/rows/sortRows";

function lastSeenText({ lastSeenTime, hasNotificationsEnabled }: DeviceListItem) {
  const since = formatTimeSince(lastSeenTime);
  if (!since) return "Offline";
  return hasNotificationsEnabled ? `Offline for ${since}` : `Last seen ${since} ago`;
}

/**
 * The first match wins: a new configuration hides that the device is away, and being away hides
 * the battery and the temperature actions.
 */
export function getDeviceStatusMessage(device: DeviceListItem, includesTemperatureActions = false): string {
  if (device.isApplyingNewConfig) return "Applying new configuration";
  if (device.connectionState === ConnectionState.Disconnected) return lastSeenText(device);
  if (device.hasBatteryCountMismatch || device.batteryHealth?.toUpperCase() === "BAD") return "Battery needs attention";
  // Callers that leave out the second argument never get the temperature message.
  const count = includesTemperatureActions ? (device.triggeredAlarmCount ?? 0) : 0;
  return count > 0 ? `${count} temperature ${count === 1 ? "action has" : "actions have"} been activated` : "";
}

const MINUTES_BY_UNIT = Object.entries({ minute: 1, hour: 60, day: 1440, week: 10_080, month: 43_200, year: 525_600 });

/**
 * `includes` also finds plurals, so "months" gives 43,200. Seconds have no entry and give 0.
 */
const minutesOfUnit = (text: string) => MINUTES_BY_UNIT.find(([unit]) => text.includes(unit))?.[1] ?? 0;

/** "an hour" is 60, "3 days" 4320; what names no span of minutes is 0. */
export function parseRelativeMinutes(text: string): number {
  if (text.startsWith("a")) return minutesOfUnit(text);
  // Text without a leading number falls back to the defaults and gives 0.
  const [, count = 0, word = ""] = text.match(/^(\d+)\s+(\w+)/) ?? [];
  return Number(count) * minutesOfUnit(word);
}

/**
 * Drops everything before the first digit: "Last seen 3 hours ago" becomes "3 hours ago", or 180.
 * "3 temperature actions have been activated" keeps its number but names no unit, so it stays 0.
 */
const minutesAway = (message: string) => parseRelativeMinutes(message.replace(/^\D+/, ""));

/** No message, then those without a time, then the devices that are away, by how long. */
export function compareStatusMessages(a: unknown, b: unknown): number {
  // Messages with equal times, among them all those at 0, are ordered by their values.
  return minutesAway(String(a)) - minutesAway(String(b)) || compareValues(a, b);
}
