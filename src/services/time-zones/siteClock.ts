import dayjs, { type Dayjs } from "dayjs";
import customParseFormat from "dayjs/plugin/customParseFormat";
import utc from "dayjs/plugin/utc";
import { formatUtcOffset, type ServiceTimeZone } from "./timeZones";

dayjs.extend(utc);
dayjs.extend(customParseFormat);

// Whose clock is meant? The site's: `wallTimeIn` with the zone from `useSiteZone()`. A device's own: what it reports, read
// with `parseWallTime`. The user's, for the day on which they do something themselves: `browserWallTime`.

/**
 * What a clock shows, without a zone: "22:30 on May 1st". It is held as UTC, where no hour is missing or repeated when
 * clocks change. Compare it only with other wall times, never with a moment such as `Date.now()`.
 */
export type WallTime = Dayjs;

const clocks = new Map<string, Intl.DateTimeFormat>();

function clockOf(zoneName: string) {
  // Swedish dates are written the ISO way.
  const clock = clocks.get(zoneName) ?? new Intl.DateTimeFormat("sv-SE", { timeZone: zoneName, dateStyle: "short", timeStyle: "medium" });
  clocks.set(zoneName, clock);
  return clock;
}

/** What clocks in the zone show at `moment`. Nothing for a missing zone, one that the browser does not know, or no moment. */
export function wallTimeIn(zoneName: string | undefined, moment: number = Date.now()): WallTime | undefined {
  if (!zoneName) return undefined;
  try {
    return dayjs.utc(clockOf(zoneName).format(moment));
  } catch {
    return undefined;
  }
}

/** A text without a zone, written exactly in `format`; anything else gives an invalid time. */
export const parseWallTime = (text: string, format: string): WallTime => dayjs.utc(text, format, true);

/** How many minutes the zone lies west of Greenwich at `moment`, daylight saving included. */
export function minutesWestIn(zoneName: string, moment: number = Date.now()) {
  const wallTime = wallTimeIn(zoneName, moment);
  return wallTime && Math.round((moment - wallTime.valueOf()) / 60_000);
}

/** "2026-07-15T12:00:00-04:00" */
export function isoTimeIn(zoneName: string, moment: number = Date.now()) {
  const minutesWest = minutesWestIn(zoneName, moment);
  if (minutesWest === undefined) return undefined;
  return wallTimeIn(zoneName, moment)?.format("YYYY-MM-DDTHH:mm:ss") + formatUtcOffset(minutesWest, ":");
}

/** What the user's own clock shows. For the site's or a device's, ask their zone. */
export const browserWallTime = (): WallTime => dayjs().utc(true);

export const browserZoneName = () => new Intl.DateTimeFormat().resolvedOptions().timeZone;

/** A location stores its zone's id, which says nothing of the name that all others here take. */
export const zoneNameOf = (zones: ServiceTimeZone[], id: string | undefined) =>
  id ? zones.find(({ timezoneId, _id }) => timezoneId === id || _id === id)?.name : undefined;

const SITE_TIME = { month: "2-digit", day: "2-digit", year: "numeric", hour: "numeric", minute: "2-digit", timeZoneName: "short" } as const;

/** "05/01/2025, 3:04 PM EDT". Empty for an unknown zone or an invalid moment: the viewer's own time would pass for the site's. */
export function formatSiteTime(zoneName: string | undefined, moment: number) {
  return wallTimeIn(zoneName, moment) ? new Intl.DateTimeFormat("en-US", { ...SITE_TIME, timeZone: zoneName }).format(moment) : "";
}

/** "EDT" or "EST", whichever holds at `moment`. Without a zone the browser's. */
export function zoneAbbreviation(moment: number, zoneName?: string) {
  const parts = new Intl.DateTimeFormat("en-US", { timeZoneName: "short", timeZone: zoneName }).formatToParts(moment);
  return parts.find(({ type }) => type === "timeZoneName")?.value ?? "";
}
