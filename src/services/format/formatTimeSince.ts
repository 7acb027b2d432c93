import dayjs, { type ConfigType } from "dayjs";
import { serviceNow } from "../serviceClock";
import { countText } from "./pluralize";

const UNITS = ["year", "month", "day", "hour", "minute", "second"] as const;

/**
 * "3 days": the whole count of the largest unit that has passed. A word that is no unit limits nothing.
 * Empty when there is no date: "never" arrives as the year 1 or as 1970.
 */
export function formatTimeSince(date: ConfigType, largestUnit = "year"): string {
  if (!date || !(dayjs(date).valueOf() > 0)) return "";
  const now = dayjs(serviceNow());
  const largest = (UNITS as readonly string[]).indexOf(largestUnit);
  const unit = UNITS.slice(Math.max(largest, 0)).find((unit) => now.diff(date, unit) > 0) ?? "second";
  // A device's clock may run ahead of the service's.
  const count = Math.max(now.diff(date, unit), 0);
  return countText(count, unit);
}
