/*
 * Turns raw fields of the details record into the short texts of the identity grids, with an empty
 * or undefined result where there is nothing to tell.
 */
import { formatServiceTime } from "~/services/format/formatServiceTime";
import { formatTimeSince } from "~/services/format/formatTimeSince";
import type { DetailsRecord } from "./detailsRecord";

const SHORT_UNITS: Record<string, string> = { year: "YR", month: "MO", day: "DAY", hour: "HR", minute: "MIN", second: "SEC" };

export const seenTimeText = (time: string | undefined, siteZone?: string) => formatServiceTime(time, "YYYY-MM-DD HH:mm:ss", siteZone);

/** "3 DAYS AGO" */
export function ageText(time: string | undefined): string {
  if (!seenTimeText(time)) return "";
  // Only the stem of the unit is replaced, so a plural keeps its ending: "2 hours" becomes "2 HRs"
  // and then "2 HRS".
  const age = formatTimeSince(time).replace(/year|month|day|hour|minute|second/, (unit) => SHORT_UNITS[unit]);
  return `${age.toUpperCase()} AGO`;
}

export function pingResult({ pingResponsePercentage: percentage, pingResponseTime: ms }: DetailsRecord) {
  if (percentage === undefined || percentage === null || ms === undefined || ms === null) return undefined;
  // Both values may be texts and are cut to whole numbers first, so 0.4 percent counts as 0 and
  // fails, while 0 ms does not.
  const hasFailed = Math.trunc(Number.parseFloat(String(percentage))) === 0 || Math.trunc(Number.parseFloat(String(ms))) === -1;
  return { hasFailed, text: hasFailed ? "DISCONNECTED" : `${ms}MS, ${percentage}% RES` };
}

export function ipTypeText(dhcpEnabled: boolean | undefined): string {
  if (typeof dhcpEnabled !== "boolean") return "";
  return dhcpEnabled ? "DHCP" : "Static";
}

/** The service names the model by the path of its file. */
export const aiModelName = (path: string | undefined) => path?.split("/").at(-1)?.split(".")[0];
