/*
 * Shows the site's current time and renews it at each full minute.
 */
import { useEffect, useState } from "react";
import { isFailedRead } from "~/services/failure";
import { formatSiteTime } from "~/services/time-zones/siteClock";
import { useTimeZoneList } from "~/services/time-zones/useTimeZones";
import { useSiteZone } from "../useSiteZone";

const MINUTE_MS = 60_000;

export function SiteClock() {
  const siteZone = useSiteZone();
  const zones = useTimeZoneList();
  const [now, setNow] = useState(Date.now);
  // Each tick changes now, which sets the next timer. At 20 seconds past the minute the wait is
  // 60000 - 20000 = 40000 ms, so the ticks do not drift.
  useEffect(() => {
    const timer = setTimeout(() => setNow(Date.now()), MINUTE_MS - (now % MINUTE_MS));
    return () => clearTimeout(timer);
  }, [now]);
  return isFailedRead(zones) ? "The time zone could not be read" : formatSiteTime(siteZone, now);
}
