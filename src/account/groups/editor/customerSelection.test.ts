/*
 * Checks the way from a stored choice to the selection on screen and back. What the user didn't
 * touch has to come back unchanged, and choosing locations may change only a customer that is
 * ticked.
 */
import { expect, it } from "vitest";
import { toChoice, toSelection, withLocations } from "./customerSelection";

/**
 * Neither "shared" nor "9" belongs to this customer, so both count as unlisted below.
 */
const customer = { customerId: "c", locations: [{ locationId: "1" }, { locationId: "2" }] };

it.each([
  {
    what: "keeps who is not listed",
    start: { customerIds: ["shared", "c"], locationIds: ["9"] },
    customerIds: ["shared", "c"],
    locationIds: ["9"],
  },
  {
    what: "does not widen single locations that happen to be all",
    start: { customerIds: [], locationIds: ["1", "2"] },
    customerIds: [],
    locationIds: ["1", "2"],
  },
])("$what", ({ start, customerIds, locationIds }) => {
  expect(toChoice(toSelection([customer], start))).toEqual({ customerIds, locationIds });
});

it.each([
  { chosen: ["1", "2"], customerIds: ["c"], locationIds: [] },
  { chosen: ["2"], customerIds: [], locationIds: ["2"] },
  { chosen: [], customerIds: [], locationIds: [] },
])("choosing the locations $chosen of a ticked customer; another is not ticked by that", ({ chosen, ...choice }) => {
  // Location "1" alone ticks the customer in part. Choosing "1" and "2" then drops that part,
  // which makes "c" whole.
  const ticked = toSelection([customer], { customerIds: [], locationIds: ["1"] });
  expect(toChoice(withLocations(ticked, customer, chosen))).toEqual(choice);
  const unticked = toSelection([customer], { customerIds: [], locationIds: [] });
  expect(toChoice(withLocations(unticked, customer, chosen))).toEqual({ customerIds: [], locationIds: [] });
});
