import dayjs from "dayjs";
import utc from "dayjs/plugin/utc";

dayjs.extend(utc);

/** A day that the service keeps as midnight in UTC, such as the end of a subscription: the same day for every reader. Empty when there is none. */
export function formatStoredDay(time: string | null | undefined, format = "MM/DD/YYYY"): string {
  const day = dayjs.utc(time ?? "");
  return day.valueOf() > 0 ? day.format(format) : "";
}
