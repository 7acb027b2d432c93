/*
 * Binds a controlled `MultiSelect` to one form field. The stored value is turned into option
 * records on each render, and a new selection is handed to the form before the caller's own
 * `onChange` runs. The value, ref and error text are set after the spread `selectProps`, so they
 * win over anything in it.
 */
import type { CSSProperties } from "react";
import type { Control, FieldValues, UseControllerProps } from "react-hook-form";
import { type FieldRules, useFormField } from "~/ui/form/useFormField";
import { sxList } from "~/ui/theme/sxList";
import { MultiSelect, type MultiSelectProps, MultiSelectSx } from "./MultiSelect";
import type { SelectOption } from "./selection";

interface Props<Values extends FieldValues, Option extends SelectOption>
  extends Pick<UseControllerProps<Values>, "name" | "control">,
    Omit<Partial<MultiSelectProps<Option>>, "value"> {
  rules?: FieldRules;
  required?: boolean;
  /** Keeps the error colours of an empty required field, but lets the form be submitted. */
  disableEmptyValidation?: boolean;
  width?: CSSProperties["width"];
  chipTextTransform?: CSSProperties["textTransform"];
}

/**
 * Created once, so that every render passes the same array reference.
 */
const NOTHING_CHOSEN: unknown = [];

const errorStyle = {
  [MultiSelectSx.ROOT]: { color: "ink.error" },
  [MultiSelectSx.OUTLINE]: { borderColor: "error.dark" },
  [MultiSelectSx.OUTLINE_HOVER_OR_FOCUSED]: { borderColor: "error.light" },
};

/**
 * Takes a list, a single value or nothing. Stored ["b", "x"] with the options a and b gives the
 * record of b, since an id without an option is dropped.
 */
function toSelection<Option extends SelectOption>(stored: unknown, options: Option[]): Option[] {
  const entries = Array.isArray(stored) ? stored : stored ? [stored] : [];
  // The first entry decides for the whole list. Records pass through as they are, without a look
  // at `options`.
  return typeof entries[0] === "string" ? entries.flatMap((id) => options.find((option) => option.id === id) ?? []) : entries;
}

/** `MultiSelect` in a form. The field may start as a list of ids; from the first change on it holds option records. */
export function MultiSelectElement<Values extends FieldValues, Option extends SelectOption>({
  name,
  control,
  rules,
  options = [],
  required = false,
  disableEmptyValidation = false,
  width = "initial",
  chipTextTransform = "uppercase",
  onChange,
  onBlur,
  sx,
  ...selectProps
}: Props<Values, Option>) {
  const requiredMessage = rules?.required && rules.required !== true ? rules.required : "This field is required";
  // `rules` is spread first, so that `required` here replaces its own. With
  // `disableEmptyValidation` the prop adds no rule, but one given in `rules` still holds.
  const validation = { ...rules, required: required && !disableEmptyValidation ? requiredMessage : (rules?.required ?? false) };
  const [field] = useFormField({ name, validation }, NOTHING_CHOSEN, control as Control | undefined);
  const value = toSelection(field.value, options);
  // Follows the `required` prop and not the rule, so the colours don't depend on a validation
  // error. They wait until the field has been touched.
  const isMissing = required && field.isTouched && value.length === 0;
  const chipStyle = { color: "text.primary", maxWidth: 125, textOverflow: "ellipsis", textTransform: chipTextTransform };

  return (
    <MultiSelect
      {...selectProps}
      options={options}
      value={value}
      disableCloseOnSelect
      blurOnSelect={false}
      inputRef={field.ref}
      errorText={field.errorText}
      onChange={(selection) => {
        field.setValue(selection);
        onChange?.(selection);
      }}
      onBlur={(event) => {
        field.onBlur();
        onBlur?.(event);
      }}
      sx={sxList({ width, [MultiSelectSx.LABEL]: chipStyle }, isMissing && errorStyle, sx)}
    />
  );
}
