/*
 * Converts a clock time to minutes after midnight, and such minutes to and from text. The parser
 * also accepts what the formatter writes: 1145 becomes "07:05 PM" and reads back as 1145.
 */
import type { WallTime } from "~/services/time-zones/siteClock";

// A time of day is counted in minutes after midnight.

export const MINUTES_PER_DAY = 24 * 60;

export const minutesOf = (time: WallTime) => time.hour() * 60 + time.minute();

/** "07:05 PM" */
export function formatTimeOfDay(minutes: number) {
  const hours = Math.floor(minutes / 60);
  const twoDigits = (number: number) => String(number).padStart(2, "0");
  return `${twoDigits(hours % 12 || 12)}:${twoDigits(minutes % 60)} ${hours < 12 ? "AM" : "PM"}`;
}

/** Reads "7:05 pm", "7:05p" and "19:05". */
export function parseTimeOfDay(text: string): number | undefined {
  const [, hourText, minuteText, half] = /^(\d{1,2}):([0-5]\d)\s*(?:([ap])m?)?$/.exec(text.trim().toLowerCase()) ?? [];
  if (!hourText) return undefined;
  const hours = Number(hourText);
  if (half ? hours < 1 || hours > 12 : hours > 23) return undefined;
  // The remainder makes 12 o'clock the zeroth hour of its half: "12:30 am" gives 30, "12:30 pm"
  // gives 750.
  return (half ? (hours % 12) + (half === "p" ? 12 : 0) : hours) * 60 + Number(minuteText);
}
