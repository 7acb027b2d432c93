import { expect, it, vi } from "vitest";
import { describeSchedule } from "./describeSchedule";
import { acceptDigits, filterNumericKey } from "./filterNumericKey";
import { formatTimeSince } from "./formatTimeSince";

const NOW = new Date(2024, 6, 22, 12).getTime();
const DAY = 86_400;

it.each([
  { seconds: 400 * DAY, unit: undefined, text: "1 year" },
  { seconds: 400 * DAY, unit: "month", text: "13 months" },
  { seconds: 400 * DAY, unit: "day", text: "400 days" },
  { seconds: 400 * DAY, unit: "fortnight", text: "1 year" },
  { seconds: 7199, unit: "day", text: "1 hour" },
  { seconds: 59, unit: undefined, text: "59 seconds" },
  { seconds: 1, unit: undefined, text: "1 second" },
  { seconds: 0, unit: undefined, text: "0 seconds" },
  { seconds: -30, unit: undefined, text: "0 seconds" },
])("$seconds s ago, from $unit down, is $text", ({ seconds, unit, text }) => {
  vi.setSystemTime(NOW);
  expect(formatTimeSince(new Date(NOW - seconds * 1000).toISOString(), unit)).toBe(text);
});

it.each(["", null, undefined, "soon", "0001-01-01T00:00:00Z", "1970-01-01T00:00:00Z"])("%j has no age", (date) =>
  expect(formatTimeSince(date)).toBe(""),
);

it.each<[text: string, ...Parameters<typeof describeSchedule>]>([
  ["every Saturday and Sunday at 06:00 PM", [7, 1], null, "18:00", true],
  ["on workday ", [2, 3, 4, 5, 6], null, null, false],
  ["every day at 12:05 AM", [1, 2, 3, 4, 5, 6, 7], null, "00:05", true],
  ["every Tuesday and Thursday at 12:00 PM", [3, 5], null, "12:00", true],
  ["every Sunday, Tuesday, Wednesday, Thursday and Saturday ", [1, 3, 4, 5, 7], null, "25:00", true],
  ["every Friday ", [6], null, "", true],
  ["on March 5th, 2024 at 07:30 AM", [], "2024-03-05", "07:30", false],
  ["on July 22nd, 2024 ", ["2"], null, null, false],
  ["", [9], null, "07:30", true],
])("describes the schedule '%s'", (text, ...schedule) => {
  vi.setSystemTime(NOW);
  expect(describeSchedule(...schedule)).toBe(text);
});

it.each([
  { code: "Digit4", value: "1.", caret: 2, allowed: false, isBlocked: false },
  { code: "Period", value: "1", caret: 1, allowed: false, isBlocked: true },
  { code: "Period", value: "1", caret: 1, allowed: true, isBlocked: false },
  { code: "NumpadDecimal", value: "1.5", caret: 3, allowed: true, isBlocked: true },
  { code: "Minus", value: "", caret: 0, allowed: false, isBlocked: true },
  { code: "Minus", value: "1", caret: null, allowed: true, isBlocked: false },
  { code: "Minus", value: "1", caret: 1, allowed: true, isBlocked: true },
  { code: "NumpadSubtract", value: "-1", caret: 0, allowed: true, isBlocked: true },
])("$code into $value at $caret, allowed $allowed: blocked $isBlocked", ({ code, value, caret, allowed, isBlocked }) => {
  const preventDefault = vi.fn();
  filterNumericKey({ code, preventDefault, target: Object.assign(new EventTarget(), { value, selectionStart: caret }) }, allowed, allowed);
  expect(preventDefault).toHaveBeenCalledTimes(Number(isBlocked));
});

it.each([
  ["80", 0],
  ["8o", 1],
  // Enter, as browsers without text events report it.
  ["\r", 0],
])("a field for digits takes %j", (data, refusals) => {
  const preventDefault = vi.fn();
  acceptDigits({ data, preventDefault });
  expect(preventDefault).toHaveBeenCalledTimes(refusals);
});
