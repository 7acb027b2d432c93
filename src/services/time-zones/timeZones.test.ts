import { expect, it } from "vitest";
import { findZoneAt, listTimeZones } from "./timeZones";

const zone = (notes: string, offset = 300) => ({ _id: notes, name: "", notes, offset });

it("lists zones by offset, then by notes whatever their case", () => {
  const zones = listTimeZones([zone("Lima"), { ...zone("bogota"), timezoneId: "co" }, zone("Delhi", -330), zone("LIMA"), zone("UTC", 0)]);
  expect(zones.map(({ id, label }) => [id, label])).toEqual([
    ["Delhi", "(GMT+05-30) Delhi"],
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
  const zones = [zone("Elsewhere", 0), ...notes.map((text) => zone(text))];
  expect(findZoneAt(zones, 300, isSummer)?.notes).toBe(chosen);
});
