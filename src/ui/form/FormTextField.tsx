/*
 * Draws a text, password or number field or a select, and binds it to the form. The props first
 * settle the rules, which go to `useFormField`; what the user then types passes through
 * `useRewrittenText`, and what he chooses through `choose`. Both end in `toFormValue`, which
 * decides whether the form gets a number, null, an option's value or the text. The `input` ref
 * lets the number rule ask the browser about text that it withholds.
 */
import { useForkRef } from "@mui/material/utils";
import { type ComponentProps, useRef } from "react";
import { useRewrittenText } from "../fields/useRewrittenText";
import { FieldMessage, FieldMessageSlot } from "./FieldMessage";
import { findOption, type OptionProps, readOptions, withStored } from "./fieldOptions";
import { TextField, type TextFieldProps, withSlotProps } from "./TextField";
import { type FieldBinding, useFormField, withValidate } from "./useFormField";

export type FormTextFieldProps<Option = object> = FieldBinding<unknown> &
  OptionProps<Option> &
  Omit<TextFieldProps, "options"> & {
    /** Lets the label rest in the empty field. */
    allowShrink?: boolean;
    /** A select whose value is a list. */
    multiple?: boolean;
    hideSpinButtons?: boolean;
    /** Rewrites what is typed at once. */
    transform?: { output(typed: string): string };
  };

const EMAIL_RULE = { value: /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)*$/, message: "Please enter a valid email address" };
/**
 * Kept outside the component, so that the empty list is the same array on every render.
 */
const NOTHING_CHOSEN: unknown[] = [];

const withoutSpinButtons = {
  "& input": { appearance: "textfield" },
  "& input::-webkit-inner-spin-button, & input::-webkit-outer-spin-button": { appearance: "none", margin: 0 },
};

/**
 * The empty text counts as numeric, since `Number("")` is 0; whoever converts has to treat it
 * first.
 */
const isNumeric = (text: string) => !Number.isNaN(Number(text));
/**
 * The empty text isn't blank here: refusing it is left to the `required` rule.
 */
const isBlank = (value: unknown) => typeof value === "string" && value !== "" && value.trim() === "";

/** Cut at its limit, a password would be another one, and its dots don't show it: it is refused instead. */
function refuseAtLimit({ slotProps, validation }: Pick<FormTextFieldProps, "slotProps" | "validation">) {
  // The limit is taken off the element, where the browser would cut the text, and becomes a rule.
  const { maxLength: value, ...htmlInput } = (slotProps?.htmlInput ?? {}) as ComponentProps<"input">;
  if (!value) return { slotProps, validation };
  // A rule of the caller's with its own message wins; a bare number gives way to the element's
  // limit.
  const ownRule = typeof validation?.maxLength === "object" && validation.maxLength;
  const maxLength = ownRule || { value, message: `Must be at most ${value} characters` };
  return { slotProps: { ...slotProps, htmlInput }, validation: { ...validation, maxLength } };
}

/** The text fields and selects of `FormField`. */
export function FormTextField<Option extends object>(props: FormTextFieldProps<Option>) {
  const { type, multiple, options, valueKey, labelKey, renderOption, ...binding } = props;
  const input = useRef<HTMLInputElement>(null);
  const isChosen = Boolean(options || multiple || type === "select" || props.select);
  const isPassword = type === "password";
  const isNumber = !isChosen && (type === "number" || props.validation?.valueAsNumber);
  // The browser gives out half a number, such as "12e", as an empty text.
  const isHalfNumber = () => Boolean(input.current?.validity?.badInput);
  // Two cases fail: the browser reports text that it can't read, or the value is still a text such
  // as "12a" because `toFormValue` couldn't convert it. An empty field passes.
  const checkNumber = (value: unknown) => !(isHalfNumber() || (typeof value === "string" && !isNumeric(value))) || "Enter a number";

  let { validation, slotProps } = isPassword ? refuseAtLimit(props) : props;
  // Spread last, a `pattern` of the caller's replaces this one.
  if (type === "email") validation = { pattern: EMAIL_RULE, ...validation };
  if (isNumber) validation = withValidate(validation, { number: checkNumber });
  // Passwords are left out, as blanks count as characters there.
  if (!isPassword && (props.required || validation?.required)) {
    const message = typeof validation?.required === "string" ? validation.required : "This field is required";
    validation = withValidate(validation, { blank: (value) => !isBlank(value) || message });
  }

  // An empty number field holds null, which can't be mistaken for 0.
  const emptyValue: unknown = multiple ? NOTHING_CHOSEN : validation?.valueAsNumber ? null : "";
  // `validation` and `slotProps` follow `binding`, which still has the caller's versions, among
  // them the limit removed above.
  const [field, rest] = useFormField({ ...binding, validation, slotProps }, emptyValue);
  const { allowShrink, hideSpinButtons, transform, helperText, inputRef, slots, ...textFieldProps } = rest;
  const ref = useForkRef(field.ref, input, inputRef);

  // A stored value that no option offers can still be shown, for instance 5 where only 1 and 6 are
  // on offer.
  const choices = options && withStored(readOptions(props), field.value, field.stored);
  const shown = (field.value ?? "") as string;
  const typing = useRewrittenText(shown, transform?.output ?? String, (text) => field.setValue(toFormValue(text)));

  // With `valueAsNumber`, "1500" gives 1500, blanks give null since `Number` would make them 0,
  // and "12a" stays a text for the rule to refuse. Without it, "6" gives the matching option's
  // value, or itself if there is none.
  function toFormValue(text: string) {
    // A select hands over the option's own value, which may be a number.
    if (validation?.valueAsNumber && isNumeric(text)) return String(text).trim() === "" ? null : Number(text);
    return findOption(choices ?? [], text)?.value ?? text;
  }

  function choose(value: string | string[]) {
    field.setValue(Array.isArray(value) ? value.map(toFormValue) : toFormValue(value));
  }

  // Between nothing and half a number, the browser tells of no change.
  const wasHalfNumber = useRef(false);
  // A "-" typed into an empty number field leaves its value at "", so no change is reported.
  // Setting the held value again brings the rule up to date. If the text does differ from the one
  // shown, the ordinary change handler takes care of it.
  function checkHalfNumber() {
    if (!isNumber || isHalfNumber() === wasHalfNumber.current) return;
    wasHalfNumber.current = isHalfNumber();
    if (input.current?.value === String(shown)) field.setValue(field.value);
  }

  // The browser's own list draws plain texts only, and several values not as a drop-down.
  const needsMenu = type === "select" || multiple || renderOption;
  // The caller's `textFieldProps` override what stands before them; the merged ref and the message
  // come after them and stay in force.
  return (
    <TextField
      name={field.name}
      type={type}
      select={type === "select"}
      options={choices}
      native={needsMenu ? false : undefined}
      {...(isChosen ? { value: shown, onChange: ({ target }) => choose(target.value) } : typing)}
      onInput={checkHalfNumber}
      onBlur={field.onBlur}
      required={field.required}
      disabled={field.disabled}
      error={field.isInvalid}
      {...textFieldProps}
      inputRef={ref}
      helperText={<FieldMessage errorText={field.errorText} helperText={helperText} />}
      slots={{ formHelperText: FieldMessageSlot, ...slots }}
      slotProps={withSlotProps(
        {
          inputLabel: allowShrink ? {} : { shrink: true },
          input: hideSpinButtons ? { sx: withoutSpinButtons } : {},
          select: { multiple },
        },
        slotProps,
      )}
    />
  );
}
