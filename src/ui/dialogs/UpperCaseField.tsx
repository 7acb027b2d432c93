/*
 * Wraps a text field so that its caller receives an upper-cased string instead of a change event.
 */
import TextField, { type TextFieldProps } from "@mui/material/TextField";
import { useRewrittenText } from "../fields/useRewrittenText";
import { withSlotProps } from "../form/TextField";
import { sxList } from "../theme/sxList";
import { useAutoFocus } from "./useAutoFocus";

type Props = Omit<TextFieldProps, "value" | "onChange"> & { value: string; onChange: (upperCased: string) => void };

/**
 * Defined outside the component, so its identity stays the same between renders.
 */
const toUpperCase = (text: string) => text.toUpperCase();

/** The field of a typed confirmation: focused when it appears, and in upper case whatever is typed. */
export function UpperCaseField({ value, onChange, slotProps, sx, ...props }: Props) {
  // The remaining props come last and win over those set here: a caller's own `inputRef`, for one,
  // would replace the automatic focus. `slotProps` and `sx` are taken out first and combined with
  // the field's own.
  return (
    <TextField
      inputRef={useAutoFocus<HTMLInputElement>()}
      {...useRewrittenText(value, toUpperCase, onChange)}
      slotProps={withSlotProps({ htmlInput: { autoCapitalize: "characters" } }, slotProps)}
      sx={sxList({ "& input": { textTransform: "uppercase" } }, sx)}
      {...props}
    />
  );
}
