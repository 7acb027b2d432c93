import { type KeyboardEvent, useState } from "react";
import { usePlatform } from "~/services/phone/platform";
import { type FilterOptions, filterSuggestions, type SuggestionEntry, toSuggestion, visibleText } from "./suggestions";

export type SuggestionOptions = FilterOptions & {
  suggestions: SuggestionEntry[];
  value?: string;
  defaultValue?: string;
  /** The list stays shut until this many characters are typed. */
  minChars?: number;
  maxSuggestions?: number;
  /** Only a suggestion's value, or none, is a good value; leaving the field brings back the last good one. */
  forceSuggestion?: boolean;
  clearOnSelect?: boolean;
  isValidated?: boolean;
  onChange?: (value: string) => void;
  onSelect?: (value: string) => void;
  onKeyDown?: (event: KeyboardEvent<HTMLInputElement>) => void;
};

// More would not fit above the on-screen keyboard.
const MAX_LINES_ON_IOS = 3;

const holding = (value: string) => ({ value, itemLabel: value, lastGoodValue: value, showSuggestions: false, activeSuggestion: 0 });

/** The value, shown text and list of a `LegacyAutocomplete`, and what typing, choosing and the keys do to them. */
export function useSuggestionField(options: SuggestionOptions) {
  const { minChars = 0, maxSuggestions = Number.POSITIVE_INFINITY, forceSuggestion, clearOnSelect } = options;
  const [isNative, { isIOS }] = usePlatform();
  const [state, setState] = useState(() => holding(options.value ?? options.defaultValue ?? ""));
  const [followedValue, setFollowedValue] = useState(options.value);
  const { value, lastGoodValue, activeSuggestion } = state;
  const change = (changes: Partial<typeof state>) => setState((current) => ({ ...current, ...changes }));

  if (options.value !== followedValue) {
    setFollowedValue(options.value);
    // A caller that only hands back what it was told must not replace a chosen label by its value.
    if ((options.value ?? "") !== value) setState(holding(options.value ?? ""));
  }

  const all = options.suggestions.map(toSuggestion);
  const matchesOf = (text: string) => all.filter((suggestion) => suggestion.value === text);
  const isGood = (text: string) => !forceSuggestion || !text || matchesOf(text).length === 1;
  const maxLines = isNative && isIOS ? Math.min(maxSuggestions, MAX_LINES_ON_IOS) : maxSuggestions;
  const listed = filterSuggestions(all, value, options).slice(0, maxLines);
  const isOpen = state.showSuggestions && value !== "";

  function setValue(next: string, how: "typed" | "chosen") {
    const [match] = matchesOf(next);
    const label = match ? visibleText(match.label) : next;
    change({
      value: next,
      // Without `forceSuggestion` every keystroke gives a good value, and clearing then would make typing impossible.
      itemLabel: clearOnSelect && isGood(next) && (how === "chosen" || forceSuggestion) ? "" : label,
      lastGoodValue: isGood(next) ? next : lastGoodValue,
      showSuggestions: how === "typed" && next.trim() !== "" && (isOpen || next.length >= minChars),
      activeSuggestion: how === "chosen" ? -1 : activeSuggestion,
    });
    if (next || !minChars) options.onChange?.(next);
  }

  function choose(index: number) {
    const chosen = (listed[index] ?? listed[0])?.value;
    // Enter must not wipe a text for which nothing is suggested, or not yet.
    if (!chosen) return;
    setValue(chosen, "chosen");
    options.onSelect?.(chosen);
  }

  function handleKey(event: KeyboardEvent<HTMLInputElement>) {
    if (event.key === "Enter") {
      event.preventDefault();
      choose(activeSuggestion);
    } else if (event.key === "Escape" || event.key === "Tab") {
      // The first Escape is for the list, not for a dialog around the field.
      if (event.key === "Escape" && isOpen) event.stopPropagation();
      if (options.isValidated) change({ showSuggestions: false });
      else setValue(lastGoodValue, "chosen");
    } else if (event.key === "ArrowUp" || event.key === "ArrowDown") {
      const isUp = event.key === "ArrowUp";
      if (isUp ? activeSuggestion <= 0 : activeSuggestion >= listed.length - 1) return;
      event.preventDefault();
      change({ activeSuggestion: activeSuggestion + (isUp ? -1 : 1) });
    }
    options.onKeyDown?.(event);
  }

  function leave() {
    if (forceSuggestion && (isOpen || value !== lastGoodValue)) setValue(lastGoodValue, "chosen");
    else if (isOpen) change({ showSuggestions: false });
  }

  return {
    value,
    itemLabel: state.itemLabel,
    listed,
    isOpen,
    activeSuggestion,
    isValid: matchesOf(value).length === 1,
    isComplete: value !== "" && (value === lastGoodValue || isGood(value)),
    setValue,
    choose,
    handleKey,
    leave,
  };
}
