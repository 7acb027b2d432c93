import dayjs from "dayjs";

/** A time from the service in the browser's zone. Empty when there is none: "never" arrives as the year 1 or as 1970. */
export function formatServiceTime(time: string | null | undefined, format: string): string {
  const date = new Date(time ?? "");
  return date.getTime() > 0 ? dayjs(date).format(format) : "";
}
