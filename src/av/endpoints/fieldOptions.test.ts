/*
 * Checks, by tables, how a setting's supported values become a form field and how single values
 * are worded.
 */
import { expect, it } from "vitest";
import { formatSupportedValue, getFieldOptions } from "./fieldOptions";

const one = { value: 1, label: "1v" };

// A field is shown and enabled only when there is a choice: one value, or a range from 5 to 5,
// hides it. Values keep their given order, so `[2, 1]` stays that way. A kind that does not fit
// the shape of the data gives undefined.
it.each<[...Parameters<typeof getFieldOptions>, unknown]>([
  ["array", [1], "level", { showField: false, disabled: true, render: [one] }],
  ["range", [2, 1], "level", { showField: true, disabled: false, render: [{ value: 2, label: "2v" }, one] }],
  ["list", { list: [1] }, "level", { showField: false, disabled: true, render: [one] }],
  ["range", { range: [0, 250] }, undefined, { showField: true, disabled: false, min: 0, max: 250, label: "0 - 250" }],
  ["range", { range: [5, 5] }, undefined, { showField: false, disabled: true, min: 5, max: 5, label: "5 - 5" }],
  ["range", { list: [1, 2] }, undefined, undefined],
  ["array", { list: [1, 2] }, undefined, undefined],
  ["list", undefined, undefined, undefined],
])("describes the %s field of %j", (kind, supported, labelKind, expected) => {
  expect(getFieldOptions(kind, supported, labelKind)).toEqual(expected);
});

// The kind selects the wording: 44,100 as a rate becomes 44.1 kHz. A delay of 0 has an empty
// label, and without a kind 9600 comes back as the same number.
it.each<[...Parameters<typeof formatSupportedValue>, unknown]>([
  [0, "delay", ""],
  [24, "depth", "24-bit"],
  [44_100, "rate", "44.1 kHz"],
  ["hdcp22", "hdcp", "HDCP 2.2"],
  ["1080p60", "resolution", "1080p 60 Hz"],
  ["cw90", "rotation", "90 degrees"],
  ["mirrorh", "rotation", "Mirror H"],
  ["antitranspose", "rotation", "Anti-transpose"],
  ["5p1", "edid", "5.1"],
  ["2ch", "edid", "2 Channel"],
  ["passthrough", "edid", "Passthrough"],
  [9600, undefined, 9600],
])("labels %s as a %s", (value, labelKind, label) => expect(formatSupportedValue(value, labelKind)).toBe(label));
