/*
 * Checks how the service's zones are sorted and labelled, and which of them is chosen for the
 * browser: by offset and notes in `findZoneAt`, by name and clocks in `findBrowserZone`.
 */
import { expect, it } from "vitest";
import { setBrowserClock } from "~test/clock";
import { findBrowserZone } from "./browserZone";
import { minutesWestIn } from "./siteClock";
import { findZoneAt, listTimeZones } from "./timeZones";

/**
 * The notes serve as id too, so a result shows which zone it is; 300 minutes west is GMT-5.
 */
const zone = (notes: string, offset = 300) => ({ _id: notes, name: "", notes, offset });

it("lists zones by offset, then by notes whatever their case", () => {
  const zones = listTimeZones([
    { timezoneId: "gmt", name: "Etc/GMT" },
    zone("Lima"),
    { ...zone("bogota"), timezoneId: "co" },
    zone("Delhi", -330),
    zone("LIMA"),
    zone("UTC", 0),
  ]);
  // Offsets count westward, so Delhi at -330 comes first. A missing offset counts as 0, the name
  // stands in for missing notes, and `timezoneId` goes before `_id`. "Lima" and "LIMA" are equal
  // and keep their order.
  expect(zones.map(({ id, label }) => [id, label])).toEqual([
    ["Delhi", "(GMT+05-30) Delhi"],
    ["gmt", "(GMT+00-00) Etc/GMT"],
    ["UTC", "(GMT+00-00) UTC"],
    ["co", "(GMT-05-00) bogota"],
    ["Lima", "(GMT-05-00) Lima"],
    ["LIMA", "(GMT-05-00) LIMA"],
  ]);
});

it.each([
  { notes: [], isSummer: false, chosen: undefined },
  { notes: ["Daylight Savings"], isSummer: false, chosen: "Daylight Savings" },
  { notes: ["East DST", "Plain"], isSummer: true, chosen: "Plain" },
  { notes: ["East DST", "Plain"], isSummer: false, chosen: "East DST" },
  { notes: ["Daylight Savings", "Plain"], isSummer: false, chosen: "Plain" },
  { notes: ["East DST", "DST Daylight Savings"], isSummer: true, chosen: "DST Daylight Savings" },
  { notes: ["East DST", "West DST"], isSummer: true, chosen: undefined },
])("of $notes, in summer $isSummer, the browser's zone is $chosen", ({ notes, isSummer, chosen }) => {
  // "Elsewhere" has another offset and must not be chosen, even when nothing else is listed.
  const zones = [zone("Elsewhere", 0), ...notes.map((text) => zone(text))];
  expect(findZoneAt(zones, 300, isSummer)?.notes).toBe(chosen);
});

/**
 * The order matters: Denver stands before Phoenix and agrees with Hermosillo in winter, so
 * comparing one season would choose wrongly. Colombo stands behind Kolkata, which has the same
 * clocks, so an equal name must win first.
 */
const LISTED = [
  "America/New_York",
  "America/Panama",
  "America/Puerto_Rico",
  "America/Denver",
  "America/Phoenix",
  "Asia/Kolkata",
  "Asia/Colombo",
];

it.each([
  ["America/New_York", "America/New_York"],
  ["America/Toronto", "America/New_York"],
  ["America/Denver", "America/Denver"],
  ["America/Hermosillo", "America/Phoenix"],
  ["Asia/Kolkata", "Asia/Kolkata"],
  ["Asia/Colombo", "Asia/Colombo"],
  ["Australia/Lord_Howe", undefined],
])("in %s the browser's zone is %s, in winter and in summer", (zoneName, found) => {
  for (const now of ["2026-01-14T12:00:00Z", "2026-07-15T12:00:00Z"]) {
    setBrowserClock({ zone: zoneName, now });
    // The browser knows all these names, so the last resort by offset has no candidates and Lord
    // Howe finds nothing.
    const zones = LISTED.map((name) => ({ ...zone(""), name, offset: minutesWestIn(name, Date.UTC(2026, 0)) ?? 0 }));
    expect(findBrowserZone(zones)?.name).toBe(found);
  }
});
