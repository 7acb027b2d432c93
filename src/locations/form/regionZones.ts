import { keepSameTime } from "~/services/time-zones/browserZone";

// A state with two zones counts for the one that most of it keeps.
const STATES_BY_ZONE: Record<string, string> = {
  "America/St_Johns": "Newfoundland and Labrador",
  "America/Halifax": "New Brunswick, Nova Scotia, Prince Edward Island",
  "America/New_York":
    "Connecticut, Delaware, District of Columbia, Florida, Georgia, Indiana, Kentucky, Maine, Maryland, Massachusetts, Michigan, New Hampshire, New Jersey, New York, North Carolina, Ohio, Pennsylvania, Rhode Island, South Carolina, Vermont, Virginia, West Virginia, Nunavut, Ontario, Quebec, Québec",
  "America/Chicago":
    "Alabama, Arkansas, Illinois, Iowa, Kansas, Louisiana, Minnesota, Mississippi, Missouri, Nebraska, North Dakota, Oklahoma, South Dakota, Tennessee, Texas, Wisconsin, Manitoba",
  "America/Regina": "Saskatchewan",
  "America/Denver": "Colorado, Idaho, Montana, New Mexico, Utah, Wyoming, Alberta, Northwest Territories",
  "America/Phoenix": "Arizona, Yukon",
  "America/Los_Angeles": "California, Nevada, Oregon, Washington, British Columbia",
  "America/Anchorage": "Alaska",
  "Pacific/Honolulu": "Hawaii",
};

/** Browsers have had the zones of a country as a property, then as a method, and some have neither. */
type LocaleWithZones = Intl.Locale & { timeZones?: string[]; getTimeZones?(): string[] | undefined };

function zonesOfCountry(countryCode: string): string[] {
  const locale: LocaleWithZones = new Intl.Locale("und", { region: countryCode });
  return locale.getTimeZones?.() ?? locale.timeZones ?? [];
}

/** Whether the zone's clocks are right there. False also where that is not known. */
export function keepsTimeOf(zoneName: string, { state, countryShortCode }: { state: string; countryShortCode: string }) {
  const ofState = Object.keys(STATES_BY_ZONE).filter((zone) => STATES_BY_ZONE[zone].split(", ").includes(state));
  const zones = ["US", "CA"].includes(countryShortCode) ? ofState : zonesOfCountry(countryShortCode);
  return zones.some((zone) => keepSameTime(zone, zoneName));
}
