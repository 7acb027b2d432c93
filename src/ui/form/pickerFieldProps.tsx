import type { ReactNode } from "react";
import { FieldMessage } from "./FieldMessage";

type BoundField = { required?: boolean; isInvalid: boolean; errorText: ReactNode; onBlur(): void };

/** Makes the text field of a date or time picker look and report like the other form-bound fields. */
export function pickerFieldProps({ required, isInvalid, errorText, onBlur }: BoundField, helperText: ReactNode) {
  return {
    size: "small",
    fullWidth: true,
    required,
    error: isInvalid,
    onBlur,
    helperText: <FieldMessage errorText={errorText} helperText={helperText} />,
    slotProps: { inputLabel: { shrink: true }, formHelperText: { component: "div", sx: { m: 0 } } },
  } as const;
}

/** For a picker's `inputRef`. Its input is hidden, and the next key there would empty the value: the first part of the date takes the focus. */
export const refOfPicker = (ref: (field: { focus(): void }) => void) => (input: HTMLInputElement | null) => {
  if (input) ref({ focus: () => input.parentElement?.querySelector<HTMLElement>("[role=spinbutton]")?.focus() });
};
