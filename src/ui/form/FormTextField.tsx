import { useForkRef } from "@mui/material/utils";
import { type ComponentProps, useRef } from "react";
import { asTyped, tidyText } from "../fields/tidyText";
import { type InputMask, useInputMask } from "../fields/useInputMask";
import { FieldMessage, FieldMessageSlot } from "./FieldMessage";
import { findOption, type OptionProps, readOptions } from "./fieldOptions";
import { TextField, type TextFieldProps, withSlotProps } from "./TextField";
import { type FieldBinding, useFormField, withValidate } from "./useFormField";
import { useTypedText } from "./useTypedText";

export type FormTextFieldProps<Option = object> = FieldBinding<unknown> &
  OptionProps<Option> &
  Omit<TextFieldProps, "options"> & {
    /** Lets the label rest in the empty field. */
    allowShrink?: boolean;
    /** A select whose value is a list. */
    multiple?: boolean;
    /** Typing or pasting whose result does not match is ignored; deleting always works. */
    allowedText?: RegExp;
    mask?: InputMask;
    hideSpinButtons?: boolean;
    /**
     * What the form holds of the typed text, which the field shows once it is left. By default without blanks at the ends, and a
     * password as it was typed.
     */
    tidy?(typed: string): string;
    /** `input` makes the shown text of the form's value, `output` the form's value of the typed text: the field rewrites it at once. */
    transform?: { input?(value: unknown): unknown; output?(text: string): unknown };
  };

const EMAIL_RULE = { value: /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)*$/, message: "Please enter a valid email address" };
const NOTHING_CHOSEN: unknown[] = [];

const withoutSpinButtons = {
  "& input": { appearance: "textfield" },
  "& input::-webkit-inner-spin-button, & input::-webkit-outer-spin-button": { appearance: "none", margin: 0 },
};

const isNumeric = (text: string) => !Number.isNaN(Number(text));

/** Cut at its limit, a password would be another one, and its dots don't show it: it is refused instead. */
function refuseAtLimit({ slotProps, validation }: Pick<FormTextFieldProps, "slotProps" | "validation">) {
  const { maxLength: value, ...htmlInput } = (slotProps?.htmlInput ?? {}) as ComponentProps<"input">;
  if (!value) return { slotProps, validation };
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
  const checkNumber = (value: unknown) => !(isHalfNumber() || (typeof value === "string" && !isNumeric(value))) || "Enter a number";

  let { validation, slotProps } = isPassword ? refuseAtLimit(props) : props;
  if (type === "email") validation = { pattern: EMAIL_RULE, ...validation };
  if (isNumber) validation = withValidate(validation, { number: checkNumber });

  const emptyValue: unknown = multiple ? NOTHING_CHOSEN : validation?.valueAsNumber ? null : "";
  const [field, rest] = useFormField({ ...binding, validation, slotProps }, emptyValue);
  const { allowShrink, allowedText, mask, hideSpinButtons, transform, helperText, inputRef, slots, ...others } = rest;
  const { tidy = isPassword || others.multiline ? asTyped : tidyText, ...textFieldProps } = others;
  const ref = useForkRef(field.ref, input, inputRef);
  useInputMask(input, mask, (text) => field.setValue(toFormValue(text)));

  const choices = options && readOptions(props);
  const toShown = (value: unknown) => ((transform?.input ? transform.input(value) : value) ?? "") as string;
  const text = useTypedText({
    stored: toShown(field.value),
    read: (typed) => toShown(toFormValue(typed)),
    store: (typed) => field.setValue(toFormValue(typed)),
    isRewritten: Boolean(transform || allowedText),
    isAllowed: (typed) => !allowedText || allowedText.test(tidy(typed)),
  });

  function toFormValue(typed: string) {
    if (transform?.output) return transform.output(typed);
    const value = isChosen ? typed : tidy(typed);
    if (validation?.valueAsNumber && isNumeric(value)) return value === "" ? null : Number(value);
    return findOption(choices ?? [], typed)?.value ?? value;
  }

  function choose(value: string | string[]) {
    field.setValue(Array.isArray(value) ? value.map(toFormValue) : toFormValue(value));
  }

  // Between nothing and half a number, the browser tells of no change.
  const wasHalfNumber = useRef(false);
  function checkHalfNumber() {
    if (!isNumber || isHalfNumber() === wasHalfNumber.current) return;
    wasHalfNumber.current = isHalfNumber();
    if (input.current?.value === String(text.shown)) field.setValue(field.value);
  }

  // The browser's own list draws plain texts only, and several values not as a drop-down.
  const needsMenu = type === "select" || multiple || renderOption;
  return (
    <TextField
      name={field.name}
      type={type}
      select={type === "select"}
      options={choices}
      native={needsMenu ? false : undefined}
      value={isChosen ? toShown(field.value) : text.shown}
      onChange={isChosen ? ({ target }) => choose(target.value) : text.change}
      onInput={checkHalfNumber}
      onCompositionEnd={text.endComposition}
      onBlur={() => {
        text.leave();
        field.onBlur();
      }}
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
