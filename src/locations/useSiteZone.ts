import { use } from "react";
import { isFailedRead } from "~/services/failure";
import { zoneNameOf } from "~/services/time-zones/siteClock";
import { useTimeZoneList } from "~/services/time-zones/useTimeZones";
import { LocationContext } from "./LocationContext";

/**
 * The name of the open site's time zone, for the functions of `siteClock.ts`: undefined until it is known, and "" for a
 * site without a zone or when the zones could not be read.
 */
export function useSiteZone(): string | undefined {
  const { locationData } = use(LocationContext);
  const zones = useTimeZoneList();
  if (!locationData || !(zones.currentData || isFailedRead(zones))) return undefined;
  return zoneNameOf(zones.currentData ?? [], locationData.timeZoneId) ?? "";
}
