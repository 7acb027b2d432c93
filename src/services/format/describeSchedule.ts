import dayjs, { type ConfigType } from "dayjs";
import advancedFormat from "dayjs/plugin/advancedFormat";

dayjs.extend(advancedFormat);

const DAY_NAMES = ["Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"];
const NAMED_SETS: Record<string, string> = { "1,2,3,4,5,6,7": "day", "1,7": "Saturday and Sunday", "2,3,4,5,6": "workday" };

function describeDays(days: readonly number[]): string {
  const names = days.map((day) => DAY_NAMES[day - 1]).filter(Boolean);
  const listed = names.length > 1 ? `${names.slice(0, -1).join(", ")} and ${names.at(-1)}` : names.join("");
  return NAMED_SETS[[...days].sort().join()] ?? listed;
}

function describeDate(date: ConfigType): string {
  const day = dayjs(date || undefined);
  return day.isValid() ? day.format("MMMM Do, YYYY") : "";
}

function describeTime(time: string | null | undefined): string {
  const [, hours, minutes] = time?.match(/^([01]?\d|2[0-3]):([0-5]\d)(:[0-5]\d)?$/) ?? [];
  if (!hours) return "";
  const hour = Number(hours);
  return `at ${String(hour % 12 || 12).padStart(2, "0")}:${minutes} ${hour < 12 ? "AM" : "PM"}`;
}

/** "every workday at 07:30 PM", "on March 5th, 2024 at 06:00 AM". Days count from 1, Sunday. */
export function describeSchedule(days: readonly unknown[] | null | undefined, date?: ConfigType, time?: string | null, recurring = false) {
  const when = days?.length && days.every((day) => typeof day === "number") ? describeDays(days) : describeDate(date);
  return when && `${recurring ? "every" : "on"} ${when} ${describeTime(time)}`;
}
