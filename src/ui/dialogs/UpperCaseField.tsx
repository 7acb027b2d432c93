import TextField, { type TextFieldProps } from "@mui/material/TextField";
import { useAutoFocus } from "./useAutoFocus";

type Props = Omit<TextFieldProps, "value" | "onChange"> & { value: string; onChange: (upperCased: string) => void };

/** The field of a typed confirmation: focused when it appears, and in upper case whatever is typed. */
export function UpperCaseField({ onChange, ...props }: Props) {
  return (
    <TextField
      inputRef={useAutoFocus<HTMLInputElement>()}
      onChange={({ target: field }) => {
        // Were React to write the changed text, the caret would jump to its end.
        const { selectionStart, selectionEnd } = field;
        field.value = field.value.toUpperCase();
        field.setSelectionRange(selectionStart, selectionEnd);
        onChange(field.value);
      }}
      {...props}
    />
  );
}
