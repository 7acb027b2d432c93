/*
 * Checks the conversion from moments to wall times around clock changes, and that wall times hold
 * in whatever zone the browser runs.
 */
import { expect, it } from "vitest";
import { browserClocks, setBrowserClock } from "~test/clock";
import { browserWallTime, minutesWestIn, parseWallTime, wallTimeIn, zoneNameOf } from "./siteClock";

// Minutes west are UTC less wall time: 17:10 less 12:10 gives 300, and zones east of Greenwich are
// negative. In New York 01:59 is followed by 03:00 in March, and 01:30 comes twice in November, at
// 240 and at 300. Lord Howe moves by only half an hour.
it.each([
  ["America/New_York", "2026-01-14T17:10:00Z", "2026-01-14 12:10", 300],
  ["America/New_York", "2026-07-15T17:10:00Z", "2026-07-15 13:10", 240],
  ["America/New_York", "2026-03-08T06:59:59Z", "2026-03-08 01:59", 300],
  ["America/New_York", "2026-03-08T07:00:00Z", "2026-03-08 03:00", 240],
  ["America/New_York", "2026-11-01T05:30:00Z", "2026-11-01 01:30", 240],
  ["America/New_York", "2026-11-01T06:30:00Z", "2026-11-01 01:30", 300],
  ["Asia/Kolkata", "2026-07-15T18:30:00Z", "2026-07-16 00:00", -330],
  ["Australia/Lord_Howe", "2026-01-14T17:10:00Z", "2026-01-15 04:10", -660],
  ["Australia/Lord_Howe", "2026-07-15T17:10:00Z", "2026-07-16 03:40", -630],
])("in %s at %s clocks show %s, %i minutes west", (zone, moment, wallTime, minutesWest) => {
  expect(wallTimeIn(zone, Date.parse(moment))?.format("YYYY-MM-DD HH:mm")).toBe(wallTime);
  expect(minutesWestIn(zone, Date.parse(moment))).toBe(minutesWest);
});

it.each([undefined, "", "Eastern"])("knows no clock of the zone %j", (zone) => expect(wallTimeIn(zone)).toBeUndefined());

// The listed zone has no `_id`, so without the check for a missing id, `undefined` would match it.
it("gives a site without a zone no other's", () => {
  expect(zoneNameOf([{ timezoneId: "in", name: "Asia/Kolkata", notes: "", offset: -330 }], undefined)).toBeUndefined();
});

it.each(browserClocks)("holds every hour, and the user's own, in $zone at $now", (clock) => {
  setBrowserClock(clock);
  // Some zones skip or repeat these times when clocks change; held as UTC, they come back
  // unchanged.
  for (const text of ["2026-03-08 02:15", "2026-10-04 02:15", "2026-11-01 01:30"]) {
    expect(parseWallTime(text, "YYYY-MM-DD HH:mm").format("YYYY-MM-DD HH:mm")).toBe(text);
  }
  expect(browserWallTime().format()).toBe(wallTimeIn(clock.zone)?.format());
});
