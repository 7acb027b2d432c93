/*
 * Pins two place helpers with tables of inputs and expected results: which address field a place
 * fills, and how a coordinate is rounded.
 */
import { expect, it } from "vitest";
import { getAddressFieldForPlace } from "./getAddressFieldForPlace";
import { roundCoordinate } from "./roundCoordinate";

// The first component decides: a route followed by a locality fills no field.
it.each([
  { components: [["locality", "postal_code"]], field: "postalCode" },
  { components: [["political", "locality"], ["postal_code"]], field: "city" },
  { components: [["administrative_area_level_1"]], field: "state" },
  { components: [["route"], ["locality"]], field: "" },
  { components: [], field: "" },
])("a place of $components fills '$field'", ({ components, field }) =>
  expect(getAddressFieldForPlace(components.map((types) => ({ types, long_name: "x", short_name: "x" })))).toBe(field),
);

// Halves round upwards, also below zero: -1.25 becomes -12.5, then -12, then -1.2.
it.each([
  { value: 12.3456789, decimals: undefined, rounded: 12.34568 },
  { value: -1.25, decimals: 1, rounded: -1.2 },
  { value: 0, decimals: undefined, rounded: 0 },
  { value: null, decimals: undefined, rounded: undefined },
])("rounds $value to $rounded", ({ value, decimals, rounded }) => expect(roundCoordinate(value, decimals)).toBe(rounded));
