/*
 * Holds a fixed table of time zones, serves it, and translates between a zone's name and the id a
 * location stores. Both directions use the same rule for which of a record's two ids counts, so an
 * id obtained by name is found again by the lookup.
 */
import type { ServiceTimeZone } from "~/services/time-zones/timeZones";
import { ok, type Routes } from "../answers";

/**
 * The offset counts minutes behind UTC, so zones west of it are positive: New York has 300 for
 * UTC-5 and Kolkata -330 for UTC+5:30. Zones with daylight saving carry their standard time, such
 * as Sydney with -600 for UTC+10.
 */
const ZONES: [name: string, offset: number, notes: string][] = [
  ["America/New_York", 300, "Eastern Time (US & Canada) DST"],
  ["America/Panama", 300, "Panama"],
  ["America/Chicago", 360, "Central Time (US & Canada) DST"],
  ["America/Regina", 360, "Saskatchewan"],
  ["America/Denver", 420, "Mountain Time (US & Canada) DST"],
  ["America/Phoenix", 420, "Arizona"],
  ["America/Los_Angeles", 480, "Pacific Time (US & Canada) DST"],
  ["America/Anchorage", 540, "Alaska DST"],
  ["Pacific/Honolulu", 600, "Hawaii"],
  ["America/Halifax", 240, "Atlantic Time (Canada) DST"],
  ["America/Puerto_Rico", 240, "Puerto Rico"],
  ["Etc/UTC", 0, "Coordinated Universal Time"],
  ["Europe/London", 0, "Dublin, Edinburgh, London DST"],
  ["Europe/Berlin", -60, "Amsterdam, Berlin, Paris DST"],
  ["Asia/Kolkata", -330, "Chennai, Mumbai, New Delhi"],
  ["Australia/Sydney", -600, "Melbourne, Sydney DST"],
  ["Australia/Lord_Howe", -630, "Lord Howe Island DST"],
];

/** Every other zone has an id besides that of its record. Neither says anything. */
export const timeZones: ServiceTimeZone[] = ZONES.map(([name, offset, notes], index) => ({
  _id: `5f0c7e9b2d41a6${index + 10}`,
  ...(index % 2 && { timezoneId: `tz-${index + 101}` }),
  name,
  offset,
  notes,
}));

/**
 * The separate id outranks the record's own. The first zone has only its _id, while the second
 * goes by "tz-102", and a lookup by that zone's _id finds nothing.
 */
const idOf = ({ timezoneId, _id = "" }: ServiceTimeZone) => timezoneId ?? _id;

export const zoneWithId = (id?: string) => timeZones.find((zone) => idOf(zone) === id);

/** What a location in the zone stores. */
export function zoneIdOf(name: string) {
  const zone = timeZones.find((one) => one.name === name);
  // A plain Error and not a Refusal, since a wrong name here is a mistake in the sample data and
  // not in a request.
  if (!zone) throw new Error(`The sample world has no zone ${name}`);
  return idOf(zone);
}

export const hints = () => ['Sites whose day and season are not the dealer\'s: those of "Wayfarer Resorts".'];

export default function timeZoneRoutes(routes: Routes) {
  routes.get("/v1/timezones", (call) => ok(call, { items: timeZones }));
}
