/*
 * Pins down the wording and sorting of customer texts by tables of inputs and expected results,
 * edge cases included.
 */
import { expect, it } from "vitest";
import { compareLocationText, formatBadgeCount, formatLocationCount, getLocationHealthLabel } from "./customerDisplay";
import { formatPhoneInternational, isUsablePhone, toTelLink } from "./customerPhone";

// The flags decide, not the counts: offline outranks five degraded devices, a missing count reads
// as 0, and a count of 3 without its flag is still healthy.
it.each([
  [{ hasOfflineDevices: true, offlineDeviceCount: 2, hasDegradedDevices: true, degradedDeviceCount: 5 }, "Critical-2", "Critical"],
  [{ hasDegradedDevices: true }, "Limited-0", "Limited"],
  [{ offlineDeviceCount: 3 }, "Healthy", "Healthy"],
])("labels the health %o", (health, counted, plain) => {
  expect([getLocationHealthLabel(health), getLocationHealthLabel(health, false)]).toEqual([counted, plain]);
});

// The total is what counts, even when fewer locations are listed, but an empty list or a missing
// total gives the empty wording.
it.each([
  [[{ name: "Home" }], 1, "Home"],
  [[{ name: "Home" }], 7, "7 Locations"],
  [[{ name: "Home" }], undefined, "No Locations"],
  [[], 3, "No Locations"],
])("words the locations %o of %s", (locations, totalLocations, text) => {
  expect(formatLocationCount({ locations, totalLocations })).toBe(text);
});

// Sorting starts from the reversed list, so a comparison that found everything equal would fail.
// "7 Oaks" begins with a number but is a name.
it("sorts names before counts, and both by their numbers", () => {
  const sorted = ["7 Oaks", "attic", "Pier 9", "pier 10", "9 LOCATIONS", "10locations"];
  expect([...sorted].reverse().sort(compareLocationText)).toEqual(sorted);
});

it.each([
  [99, "99"],
  [100, "99+"],
  [-4, "0"],
  [undefined, "0"],
])("badges %s as %s", (count, text) => expect(formatBadgeCount(count)).toBe(text));

// The columns are phone, usable, link and display text. "+1" is too short to use and no valid
// number, so it is displayed unchanged.
it.each([
  ["17045550188", true, "tel:+17045550188", "+1 704 555 0188"],
  ["+442071838750", true, "tel:+442071838750", "+44 20 7183 8750"],
  ["+1", false, "tel:+1", "+1"],
])("shows the phone %s", (phone, ...expected) => {
  expect([isUsablePhone(phone), toTelLink(phone), formatPhoneInternational(phone)]).toEqual(expected);
});
