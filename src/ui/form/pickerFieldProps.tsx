import { type ReactNode, useRef } from "react";
import { FieldMessage } from "./FieldMessage";
import { type FieldBinding, useFormField, withValidate } from "./useFormField";

type BoundField = { required?: boolean; isInvalid: boolean; errorText: ReactNode; onBlur(): void; recheck(): void };

/** Binds a date or time picker to the surrounding form. Answers the binding and the props that are left for the picker. */
export function usePickerField<Value, Props extends FieldBinding<Value>>(props: Props & FieldBinding<Value>, emptyValue: Value) {
  const input = useRef<HTMLInputElement>(null);
  // What is typed in part is reported as empty, but the hidden input has the text.
  const checkWhole = (value: unknown) => Boolean(value) || !input.current?.value || "Please complete this field or clear it";
  const validation = withValidate(props.validation, { whole: checkWhole });
  const [field, rest] = useFormField<Value, Props>({ ...props, validation }, emptyValue);

  /** The next key in the hidden input would empty the value: the first part of the date takes the focus. */
  function inputRef(element: HTMLInputElement | null) {
    input.current = element;
    if (element) field.ref({ focus: () => element.parentElement?.querySelector<HTMLElement>("[role=spinbutton]")?.focus() });
  }

  // From a part of a date to none, the picker tells of no change.
  const recheck = () => field.isInvalid && !field.value && field.setValue(field.value);
  return [{ ...field, inputRef, recheck }, rest] as const;
}

/** Makes the text field of a date or time picker look and report like the other form-bound fields. */
export function pickerFieldProps({ required, isInvalid, errorText, onBlur, recheck }: BoundField, helperText: ReactNode) {
  return {
    size: "small",
    fullWidth: true,
    required,
    error: isInvalid,
    onBlur,
    onKeyUp: recheck,
    helperText: <FieldMessage errorText={errorText} helperText={helperText} />,
    slotProps: { inputLabel: { shrink: true }, formHelperText: { component: "div", sx: { m: 0 } } },
  } as const;
}
