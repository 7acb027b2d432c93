import { expect, it } from "vitest";
import { toChoice, toSelection, withLocations, withToggled } from "./customerSelection";

const customer = { customerId: "c", locations: [{ locationId: "1" }, { locationId: "2" }] };

it.each([
  { what: "drops who is not listed", start: { customerIds: ["gone", "c"], locationIds: ["9"] }, customerIds: ["c"], locationIds: [] },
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
])("choosing the locations $chosen, of a ticked customer or another", ({ chosen, ...choice }) => {
  for (const before of [["1"], []]) {
    const selection = toSelection([customer], { customerIds: [], locationIds: before });
    expect(toChoice(withLocations(selection, customer, chosen))).toEqual(choice);
  }
});

it("takes a customer whole that is ticked after its last location was unticked", () => {
  const empty = withLocations(toSelection([customer], { customerIds: ["c"], locationIds: [] }), customer, []);
  expect(empty.ticked).toEqual([]);
  expect(toChoice(withToggled(empty, "c"))).toEqual({ customerIds: ["c"], locationIds: [] });
});
