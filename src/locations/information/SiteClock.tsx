import { useEffect, useState } from "react";
import { formatSiteTime } from "../formatSiteTime";

const MINUTE_MS = 60_000;

export function SiteClock({ timeZone }: { timeZone?: string }) {
  const [now, setNow] = useState(() => new Date());
  useEffect(() => {
    const timer = setTimeout(() => setNow(new Date()), MINUTE_MS - (now.getTime() % MINUTE_MS));
    return () => clearTimeout(timer);
  }, [now]);
  return formatSiteTime(now, timeZone);
}
