/*
 * Checks the reading of POSIX zone rules against the time zones that the platform knows, and
 * against single moments worked out by hand. The large test takes the places out of each label in
 * the list, finds a zone for each and compares offsets over the year 2026. The smaller ones cover
 * both directions, from a moment to the wall time and back, and the listing of rules that the list
 * lacks.
 */
import { expect, it } from "vitest";
import { minutesWestIn, parseWallTime } from "~/services/time-zones/siteClock";
import { CameraTimeZones, zonesWith } from "./CameraTimeZones";
import { minutesWestBy, momentBy, wallTimeBy } from "./zoneRule";

/**
 * 5 hours west of UTC, with summer time from the second Sunday in March to the first Sunday in
 * November.
 */
const NEW_YORK = "EST5EDT,M3.2.0,M11.1.0";

/** The places of the list after which no zone is named. */
const ZONES_OF_PLACES: Record<string, string> = {
  "Abu Dhabi": "Asia/Dubai",
  "Aleutian Islands": "America/Adak",
  Alaska: "America/Anchorage",
  Arizona: "America/Phoenix",
  Astana: "Asia/Almaty",
  "Atlantic Time": "America/Halifax",
  Beijing: "Asia/Shanghai",
  Bombay: "Asia/Kolkata",
  Brasilia: "America/Sao_Paulo",
  Calgary: "America/Edmonton",
  Canberra: "Australia/Sydney",
  "Cape Verde Islands": "Atlantic/Cape_Verde",
  Cuba: "America/Havana",
  Dallas: "America/Chicago",
  Egypt: "Africa/Cairo",
  Georgetown: "America/Guyana",
  Greenland: "America/Nuuk",
  Hanoi: "Asia/Ho_Chi_Minh",
  Hawaii: "Pacific/Honolulu",
  Iran: "Asia/Tehran",
  Islamabad: "Asia/Karachi",
  Israel: "Asia/Jerusalem",
  Kathmandu: "Asia/Kathmandu",
  Kyiv: "Europe/Kyiv",
  "Las Vegas": "America/Los_Angeles",
  Lebanon: "Asia/Beirut",
  "Marshall Islands": "Pacific/Majuro",
  Mexico: "America/Mexico_City",
  "Mid-Atlantic": "America/Noronha",
  "New Delhi": "Asia/Kolkata",
  "New Orleans": "America/Chicago",
  Newfoundland: "America/St_Johns",
  "Noronha Islands": "America/Noronha",
  "Nuku'alofa": "Pacific/Tongatapu",
  Osaka: "Asia/Tokyo",
  "Port Louis": "Indian/Mauritius",
  Samoa: "Pacific/Apia",
  "Salt Lake City": "America/Denver",
  "San Francisco": "America/Los_Angeles",
  "San Juan": "America/Puerto_Rico",
  Sapporo: "Asia/Tokyo",
  "Saskatchewan (No DST)": "America/Regina",
  "Solomon Islands": "Pacific/Guadalcanal",
  "St. Petersburg": "Europe/Moscow",
  Syria: "Asia/Damascus",
  Ulaanbaatar: "Asia/Ulaanbaatar",
  UTC: "Etc/GMT+11",
  Venezuela: "America/Caracas",
  Washington: "America/New_York",
  Wellington: "Pacific/Auckland",
  "West of the International Dateline": "Etc/GMT+12",
  Yangon: "Asia/Yangon",
};

/**
 * The table goes first. Otherwise the place must be the last part of a zone's name, with
 * underscores for spaces: "Hong Kong" finds "Asia/Hong_Kong".
 */
const zoneOf = (place: string) =>
  ZONES_OF_PLACES[place] ?? Intl.supportedValuesOf("timeZone").find((zone) => zone.endsWith(`/${place.replaceAll(" ", "_")}`)) ?? "";

/** Every day of 2026, and the hours before and after each change that the rule makes. */
function tellingMoments(rule: string) {
  const hours = Array.from({ length: 365 * 24 }, (_, hour) => {
    const moment = Date.UTC(2026, 0, 1, hour);
    return { moment, minutesWest: minutesWestBy(rule, moment) };
  });
  // Keeps each UTC midnight and the hours on both sides of a change. For a rule with two changes
  // that is at most 369 of 8760 hours to compare for each place.
  return hours.filter(({ minutesWest }, hour) =>
    [hours[hour - 1], hours[hour + 1]].some((next) => hour % 24 === 0 || (next && next.minutesWest !== minutesWest)),
  );
}

it("has rules that are right for each place that they name", () => {
  const wrong = CameraTimeZones.flatMap(({ name, notes }) => {
    const moments = tellingMoments(name);
    // The sample has the length of a real prefix, so its digits don't matter.
    const places = notes.slice("(GMT-00-00) ".length).split(", ");
    return places.filter((place) => {
      const zone = zoneOf(place);
      return moments.some(({ moment, minutesWest }) => minutesWest !== minutesWestIn(zone, moment));
    });
  });
  // Comparing with an empty list makes a failure name the wrong places.
  expect(wrong).toEqual([]);
});

// J80 is 21 March in leap years too, since it never counts 29 February. At 20:29 UTC the clock
// shows 23:59; a minute later midnight becomes 01:00. In "<-03>3" the brackets hold just a name,
// and the 3 counts westward: 12:00 becomes 09:00. "Eastern" has no offset and gives no time.
it.each([
  ["IRST-3:30IRDT-4:30,J80/0,J264/0", "2028-03-20T20:29Z", "2028-03-20 23:59"],
  ["IRST-3:30IRDT-4:30,J80/0,J264/0", "2028-03-20T20:30Z", "2028-03-21 01:00"],
  ["<-03>3", "2026-07-01T12:00Z", "2026-07-01 09:00"],
  ["Eastern", "2026-07-01T12:00Z", undefined],
])("by %s, cameras show at %s %s", (rule, moment, time) => {
  expect(wallTimeBy(rule, Date.parse(moment))?.format("YYYY-MM-DD HH:mm")).toBe(time);
});

// The third row is the first minute after the skipped hour: 03:00 is already summer time, 4 hours
// behind UTC. Winter's 5 hours would give 08:00.
it.each([
  ["2026-01-14 12:00", "2026-01-14T17:00:00.000Z"],
  ["2026-07-15 12:00", "2026-07-15T16:00:00.000Z"],
  ["2026-03-08 03:00", "2026-03-08T07:00:00.000Z"],
])("New York shows %s at %s", (time, moment) => {
  expect(new Date(momentBy(NEW_YORK, parseWallTime(time, "YYYY-MM-DD HH:mm"))).toISOString()).toBe(moment);
});

it("lists an outdated rule while a camera stores it", () => {
  expect(zonesWith("BRT3BRST,M10.3.0/0,M2.3.0/0", CameraTimeZones)).toHaveLength(CameraTimeZones.length + 1);
  // `toBe` asks for the very same array: a rule that is already listed must not lead to a copy.
  expect(zonesWith(NEW_YORK, CameraTimeZones)).toBe(CameraTimeZones);
});
