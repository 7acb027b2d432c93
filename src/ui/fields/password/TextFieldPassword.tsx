/*
 * Adds a button to a text field that switches between masked and readable text. The state lives
 * here and reaches the input as its `type`, combined with the caller's slot props before either
 * kind of field is rendered.
 */
import Visibility from "@mui/icons-material/Visibility";
import VisibilityOff from "@mui/icons-material/VisibilityOff";
import IconButton from "@mui/material/IconButton";
import InputAdornment from "@mui/material/InputAdornment";
import type { OutlinedInputProps } from "@mui/material/OutlinedInput";
import { useState } from "react";
import { FormTextField, type FormTextFieldProps } from "~/ui/form/FormTextField";
import { TextField, type TextFieldProps, withSlotProps } from "~/ui/form/TextField";

/**
 * Leaving out `name` selects the props of the plain field; the check before the returns narrows on
 * the same property.
 */
type Props = (FormTextFieldProps | (TextFieldProps & { name?: undefined })) & {
  /** A `type` given here overrides the masking. */
  InputProps?: Partial<OutlinedInputProps>;
};

/** A password with an eye button: bound to the surrounding form when it has a `name`, free-standing otherwise. */
export function TextFieldPassword({ InputProps, ...props }: Props) {
  const [isShown, setIsShown] = useState(false);
  // Preventing the default of mouse down keeps the focus in the input while the button is clicked.
  const endAdornment = (
    <InputAdornment position="end">
      <IconButton
        aria-label="toggle password visibility"
        aria-pressed={isShown}
        color="primary"
        size="small"
        edge="end"
        onClick={() => setIsShown(!isShown)}
        onMouseDown={(event) => event.preventDefault()}
      >
        {isShown ? <Visibility fontSize="small" /> : <VisibilityOff fontSize="small" />}
      </IconButton>
    </InputAdornment>
  );
  // The order matters: `InputProps` may replace `type`, but an `endAdornment` in it gives way to
  // the eye button.
  const slotProps = withSlotProps(
    {
      input: { type: isShown ? "text" : "password", ...InputProps, endAdornment },
      htmlInput: { "data-testid": "text-field-password", autoCapitalize: "off", spellCheck: false },
    },
    props.slotProps,
  );

  // Only undefined means free-standing; an empty name would still go to the form field.
  if (props.name === undefined) return <TextField {...props} slotProps={slotProps} />;
  return <FormTextField allowShrink {...props} slotProps={slotProps} />;
}
