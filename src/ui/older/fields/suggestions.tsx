/*
 * Turns suggestion entries into one shape, picks those that hold the typed text, and marks that
 * text in a label. Filtering reduces a label to its visible text first, whereas marking works on
 * plain string labels alone. Both search through `findText`, so they follow the same rule on upper
 * and lower case.
 */
import { Children, isValidElement, type ReactNode } from "react";

export type Suggestion = { label: ReactNode; value: string };
export type SuggestionEntry = string | Suggestion;
export type FilterOptions = { filterOnLabelOnly?: boolean; filterOnValueOnly?: boolean; isCaseSensitive?: boolean };

export const toSuggestion = (entry: SuggestionEntry): Suggestion => (typeof entry === "string" ? { label: entry, value: entry } : entry);

/** The texts among an element's children; what a component draws from other props is not seen. */
export function visibleText(node: ReactNode): string {
  if (typeof node === "string" || typeof node === "number") return String(node);
  if (isValidElement<{ children?: ReactNode }>(node)) return visibleText(node.props.children);
  // Parts are joined with nothing between them: `["Main ", "hall"]` reads "Main hall". Null,
  // undefined and booleans read as "".
  return Array.isArray(node) ? Children.toArray(node).map(visibleText).join("") : "";
}

const findText = (text: string, typed: string, isCaseSensitive?: boolean) =>
  isCaseSensitive ? text.indexOf(typed) : text.toLowerCase().indexOf(typed.toLowerCase());

export function filterSuggestions(
  all: Suggestion[],
  typed: string,
  { filterOnLabelOnly, filterOnValueOnly, isCaseSensitive }: FilterOptions,
) {
  // The empty text is found at index 0 of any string, so without this line an empty field would
  // match the whole list.
  if (!typed) return [];
  const holdsTyped = (text: string) => findText(text, typed, isCaseSensitive) >= 0;
  // With neither flag, or with both, label and value are both searched.
  const inLabel = filterOnLabelOnly || !filterOnValueOnly;
  const inValue = filterOnValueOnly || !filterOnLabelOnly;
  return all.filter(({ label, value }) => (inValue && holdsTyped(value)) || (inLabel && holdsTyped(visibleText(label))));
}

export function highlightTyped(label: ReactNode, typed: string, { filterOnLabelOnly, filterOnValueOnly, isCaseSensitive }: FilterOptions) {
  if (typeof label !== "string" || typed.includes("\\") || (filterOnValueOnly && !filterOnLabelOnly)) return label;
  const start = findText(label, typed, isCaseSensitive);
  if (start < 0) return label;
  // Typing "HA" on "Main hall" without case gives 5 and 7, which cuts it into "Main ", "ha" and
  // "ll", in the label's own spelling.
  const end = start + typed.length;
  return (
    <>
      {label.slice(0, start)}
      <b>{label.slice(start, end)}</b>
      {label.slice(end)}
    </>
  );
}
