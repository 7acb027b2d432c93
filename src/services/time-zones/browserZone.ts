import { browserZoneName, minutesWestIn } from "./siteClock";
import { findZoneAt, isDaylightSavingTime, type ServiceTimeZone } from "./timeZones";

/** Clocks that agree in both seasons change on the same days, but for a few hours. */
const seasons = () => [0, 6].map((month) => Date.UTC(new Date().getUTCFullYear(), month, 15));

export const keepSameTime = (zoneName: string, otherZoneName: string) =>
  seasons().every((moment) => minutesWestIn(zoneName, moment) === minutesWestIn(otherZoneName, moment));

/** One zone can have several names: browsers say "Asia/Calcutta" for "Asia/Kolkata". */
function isNamed(zoneName: string, browserName: string) {
  if (zoneName === browserName) return true;
  try {
    return new Intl.DateTimeFormat(undefined, { timeZone: zoneName }).resolvedOptions().timeZone === browserName;
  } catch {
    return false;
  }
}

/** The browser's own zone, else one with the same clocks: the service may have New York, but not Toronto. */
export function findBrowserZone<Zone extends ServiceTimeZone>(zones: Zone[]): Zone | undefined {
  const own = browserZoneName();
  const now = new Date();
  return (
    zones.find(({ name }) => isNamed(name, own)) ??
    zones.find(({ name }) => keepSameTime(name, own)) ??
    // Only the offset is left to go by for names that the browser does not know.
    findZoneAt(
      zones.filter(({ name }) => minutesWestIn(name) === undefined),
      now.getTimezoneOffset(),
      isDaylightSavingTime(now),
    )
  );
}
