import { capitalize } from "~/services/format/capitalize";

export type Choice<Value = string> = { value: Value; label: string; disabled?: boolean };

/** A camera's own words as the entries of a select. */
export function choicesOf<Value extends string | number>(values: readonly Value[] = [], labelOf = capitalize): Choice<Value>[] {
  return values.map((value) => ({ value, label: labelOf(String(value)) }));
}

export const asItIs = (text: string) => text;

export const inUpperCase = (text: string) => text.toUpperCase();

/** "highProfile" is "High Profile". */
export const inWords = (text: string) => capitalize(text.replace(/[A-Z]/g, " $&").trim());
