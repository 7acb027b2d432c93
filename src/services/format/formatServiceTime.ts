import dayjs from "dayjs";
import { wallTimeIn } from "../time-zones/siteClock";

/** A time from the service, without `zoneName` in the browser's zone. Empty when there is none: "never" arrives as the year 1 or as 1970. */
export function formatServiceTime(time: string | null | undefined, format: string, zoneName?: string): string {
  const date = new Date(time ?? "");
  return date.getTime() > 0 ? (wallTimeIn(zoneName, date.getTime()) ?? dayjs(date)).format(format) : "";
}
