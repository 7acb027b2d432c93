/*
 * Draws a text input with a list of suggestions, while `useSuggestionField` holds the value, the
 * shown text, the listed suggestions and the open state. Typing, keys and choices are handed to
 * that hook, and the next render draws what it returns. The visible input shows `field.itemLabel`
 * and has no name; the hidden input submits `field.value`, which `useFormEntry` also receives.
 */
import Skeleton from "@mui/material/Skeleton";
import { type ComponentProps, type ReactNode, useId, useRef, useState } from "react";
import { ChoiceList, comboboxProps, ListRemark } from "./ChoiceList";
import { FIELD_HEIGHT, FieldFrame } from "./fieldLook";
import { LegacyClickAway } from "./LegacyClickAway";
import { LegacyFieldLabel } from "./LegacyFieldLabel";
import { Popover } from "./Popover";
import { ClearButton, SearchGlyph } from "./SearchGlyphs";
import { highlightTyped } from "./suggestions";
import { useFormEntry } from "./useFormEntry";
import { type SuggestionOptions, useSuggestionField } from "./useSuggestionField";

export type LegacyAutocompleteProps = SuggestionOptions &
  Omit<ComponentProps<"input">, keyof SuggestionOptions> & {
    label?: string;
    tooltip?: ReactNode;
    hideFailMessage?: boolean;
    showHint?: boolean;
    /**
     * Fills the hint "Make sure your item is spelled correctly.", so it matters only together with
     * `showHint`.
     */
    itemDescription?: string;
    /**
     * Shows the validated mark only while `field.isValid` holds, whereas `isValidated` shows it
     * regardless.
     */
    showValidated?: boolean;
    validatedText?: string;
    /**
     * Stands below the open list, even when no suggestion is listed.
     */
    trailer?: ReactNode;
    /**
     * A skeleton replaces the visible input and its list; the hidden input stays, so the value is
     * still part of the form.
     */
    isLoading?: boolean;
    onClickAway?: () => void;
  };

/**
 * The hook gets `props` whole, and the destructuring only sorts out what must not reach the hidden
 * input. A new option that is not named there ends up as an attribute of that input.
 */
export function LegacyAutocomplete(props: LegacyAutocompleteProps) {
  // biome-ignore format: one name a line would bury the component
  const {
    id, className, type = "text", placeholder, label, tooltip, hideFailMessage, showHint, itemDescription = "item",
    showValidated, isValidated, validatedText, trailer, isLoading, onClickAway,
    suggestions, value, defaultValue, minChars, maxSuggestions, forceSuggestion, clearOnSelect,
    filterOnLabelOnly, filterOnValueOnly, isCaseSensitive, onChange, onSelect, onKeyDown, ...hiddenProps
  } = props;
  const ownId = useId();
  const element = useRef<HTMLInputElement>(null);
  // Serves the search glyph only; whether the list shows depends on `field.isOpen`.
  const [hasFocus, setHasFocus] = useState(false);
  const field = useSuggestionField(props);
  useFormEntry(props.name, { value: field.value, isRequired: props.required, isComplete: field.isComplete });

  // Built on the generated id even when an `id` is given, so two fields never share a list id.
  const listId = `${ownId}-list`;
  const isSearch = type === "search";

  // The button may have taken the focus, so it goes back to the text input and the user can type
  // on at once.
  function clear() {
    field.setValue("", "chosen");
    element.current?.focus();
  }

  // The hook settles the field before the caller's own handler runs.
  function leave() {
    field.leave();
    onClickAway?.();
  }

  // Is `false` as soon as something is listed, which leaves the list without a header.
  const failure = field.listed.length === 0 && !hideFailMessage && (
    <ListRemark role="status">
      <div>We could not find {field.value}</div>
      {showHint && <small>Make sure your {itemDescription} is spelled correctly.</small>}
    </ListRemark>
  );
  const list = field.isOpen && (
    <ChoiceList
      id={listId}
      label="Suggestions"
      lines={field.listed.map((suggestion) => highlightTyped(suggestion.label, field.value, props))}
      activeIndex={field.activeSuggestion}
      onChoose={field.choose}
      header={failure}
      footer={trailer && <ListRemark>{trailer}</ListRemark>}
    />
  );

  return (
    <LegacyClickAway className={className} onClickAway={leave}>
      <LegacyFieldLabel
        htmlFor={id ?? ownId}
        label={label}
        tooltip={tooltip}
        isValidated={isValidated || (showValidated && field.isValid)}
        validatedText={validatedText}
      />
      {isLoading ? (
        <Skeleton variant="rounded" height={FIELD_HEIGHT} />
      ) : (
        <Popover isBlock isVisible={field.isOpen} content={list}>
          <FieldFrame data-disabled={props.disabled}>
            {isSearch && <SearchGlyph isActive={hasFocus} />}
            <input
              {...comboboxProps(listId, field.isOpen, field.activeSuggestion < field.listed.length ? field.activeSuggestion : -1)}
              ref={element}
              id={id ?? ownId}
              type={type}
              placeholder={placeholder}
              aria-label={label ? undefined : placeholder}
              required={props.required}
              disabled={props.disabled}
              value={field.itemLabel}
              onChange={(event) => field.setValue(event.target.value, "typed")}
              onKeyDown={field.handleKey}
              onFocus={() => setHasFocus(true)}
              onBlur={() => setHasFocus(false)}
            />
            {isSearch && field.itemLabel && <ClearButton onClick={clear} />}
          </FieldFrame>
        </Popover>
      )}
      <input {...hiddenProps} type="hidden" value={field.value} />
    </LegacyClickAway>
  );
}
