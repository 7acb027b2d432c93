import type { ReactNode } from "react";

export type SliderMark = { value: number; label?: ReactNode };
export type SliderRange = { lower: number; upper: number };

export function sliderRange({ min, max, marks }: { min?: number; max?: number; marks?: boolean | readonly SliderMark[] }): SliderRange {
  if (min !== undefined || max !== undefined || typeof marks !== "object" || marks.length === 0)
    return { lower: min ?? 0, upper: max ?? 100 };
  const values = marks.map((mark) => mark.value);
  return { lower: Math.min(...values), upper: Math.max(...values) };
}

export const endMarks = ({ lower, upper }: SliderRange): SliderMark[] => [lower, upper].map((value) => ({ value, label: String(value) }));

/** The number that a field's text stands for: within the range, and the lower end where the text is none. */
export function numberInRange(text: string, { lower, upper }: SliderRange) {
  const number = Number.parseFloat(text);
  return Number.isNaN(number) ? lower : Math.min(upper, Math.max(lower, number));
}

export const admitsDecimals = ({ lower, upper }: SliderRange, step = 1) => ![step, lower, upper].every(Number.isInteger);

/** The text that the number field shows for what was typed; undefined where the keystroke is refused. */
export function acceptTypedNumber(text: string, range: SliderRange, step?: number) {
  const form = admitsDecimals(range, step) ? /^-?\d*\.?\d*$/ : /^-?\d*$/;
  if (!form.test(text) || (text.startsWith("-") && range.lower >= 0)) return undefined;
  return text.replace(/^(-?)0+(?=\d)/, "$1");
}

/** Positions run from 0 to 1. The logarithm is taken of the distance from the lower end, so that end may be 0 or below. */
export function logarithmicScale(range: SliderRange, step = 1) {
  const { lower, upper } = range;
  const span = Math.log1p(upper - lower);
  return {
    toPosition: (value: number) => Math.log1p(value - lower) / span,
    toValue(position: number) {
      const stepped = lower + Math.round(Math.expm1(position * span) / step) * step;
      return numberInRange(stepped.toFixed(10), range);
    },
  };
}
