import { useForkRef } from "@mui/material/utils";
import { type ChangeEvent, useRef, useState } from "react";
import { type InputMask, useInputMask } from "../fields/useInputMask";
import { FieldMessage, FieldMessageSlot } from "./FieldMessage";
import { findOption, type OptionProps, readOptions } from "./fieldOptions";
import { TextField, type TextFieldProps, withSlotProps } from "./TextField";
import { type FieldBinding, useFormField } from "./useFormField";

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
    /** `input` makes the shown text of the form's value, `output` the form's value of the typed text. */
    transform?: { input?(value: unknown): unknown; output?(text: string): unknown };
  };

const EMAIL_RULE = { value: /^[^\s@]+@[^\s@.]+(\.[^\s@.]+)*$/, message: "Please enter a valid email address" };
const NOTHING_CHOSEN: unknown[] = [];

const withoutSpinButtons = {
  "& input": { appearance: "textfield" },
  "& input::-webkit-inner-spin-button, & input::-webkit-outer-spin-button": { appearance: "none", margin: 0 },
};

/** The text fields and selects of `FormField`. */
export function FormTextField<Option extends object>(props: FormTextFieldProps<Option>) {
  const { type, multiple, options, valueKey, labelKey, renderOption, ...binding } = props;
  const validation = type === "email" ? { pattern: EMAIL_RULE, ...props.validation } : props.validation;
  const emptyValue: unknown = multiple ? NOTHING_CHOSEN : validation?.valueAsNumber ? null : "";
  const [field, rest] = useFormField({ ...binding, validation }, emptyValue);
  const { allowShrink, allowedText, mask, hideSpinButtons, transform, helperText, inputRef, slots, slotProps, ...textFieldProps } = rest;
  const input = useRef<HTMLInputElement>(null);
  const ref = useForkRef(field.ref, input, inputRef);
  useInputMask(input, mask, (text) => field.setValue(toFormValue(text)));

  const choices = options && readOptions(props);
  const shown = (transform?.input ? transform.input(field.value) : field.value) ?? "";
  // A phone's keyboard would repeat the word that it is composing if that were rewritten meanwhile.
  const [composed, setComposed] = useState<string>();

  function toFormValue(text: string) {
    if (transform?.output) return transform.output(text);
    if (validation?.valueAsNumber) return text === "" ? null : Number(text);
    return findOption(choices ?? [], text)?.value ?? text;
  }

  function change({ target: { value }, nativeEvent }: ChangeEvent<HTMLInputElement>) {
    // A menu's choice brings none.
    const { isComposing }: Partial<InputEvent> = nativeEvent ?? {};
    setComposed(isComposing ? value : undefined);
    if (Array.isArray(value)) return field.setValue(value.map(toFormValue));
    const isDeletion = value.length < String(shown).length;
    if (!allowedText || isDeletion || allowedText.test(value)) field.setValue(toFormValue(value));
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
      value={composed ?? shown}
      onChange={change}
      onCompositionEnd={() => setComposed(undefined)}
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
