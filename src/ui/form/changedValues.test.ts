/*
 * Pins down by small examples how form values are compared with a reference, stripped of empty
 * entries and laid over a fresh record.
 */
import { expect, it } from "vitest";
import { getChangedValues, removeEmptyValues, withEditedValues } from "./changedValues";

// What only the reference has, like `more`, is no change.
it.each([
  [{ a: { b: 1, list: [1, 2] } }, { a: { b: 1, list: [1, 2], more: 3 } }, {}],
  [{ a: { b: 1, c: 2 }, d: { e: 1 } }, { a: { b: 1, c: 3 }, d: { e: 1 } }, { a: { c: 2 } }],
  [{ list: [1, 2] }, { list: [1, 3] }, { list: [1, 2] }],
  [{ a: { b: false } }, {}, { a: { b: false } }],
])("%j against %j has changed %j", (values, reference, changed) => expect(getChangedValues(values, reference)).toEqual(changed));

it("removes what holds no value, and keeps false, 0, empty texts and the places in a list", () => {
  // The undefined entry stays so that "b" keeps index 1.
  const kept = { off: false, zero: 0, text: "", list: [undefined, "b"] };
  expect(removeEmptyValues({ ...kept, none: null, group: { inner: { a: undefined } }, hollow: [undefined, null] })).toStrictEqual(kept);
});

it("sends what was edited over a fresh record, and nothing for a field whose member the record lacks", () => {
  // `limit` still equals the 4 that was shown, so the fresh 9 goes out; `period` and `server` are
  // empty and were never shown, so they drop out.
  const entered = { name: "Pier", period: null, server: "", limit: 4 };
  expect(withEditedValues({ name: "Quay", limit: 9 }, { name: "Quay", limit: 4 }, entered)).toEqual({ name: "Pier", limit: 9 });
});
