/*
 * Joins a form text field with the checklist of password requirements below it. Both get the same
 * `name`, so the checklist follows what is typed into this very field.
 */
import Box from "@mui/material/Box";
import type { InputLabelProps } from "@mui/material/InputLabel";
import type { SxProps, Theme } from "@mui/material/styles";
import { FormTextField } from "~/ui/form/FormTextField";
import { PasswordChecklist } from "./PasswordChecklist";
import { passwordRules } from "./passwordRequirements";

interface Props {
  id?: string;
  name?: string;
  label?: string;
  placeholder?: string;
  /**
   * The default "new-password" tells browsers that a new password is wanted here, not the saved
   * one.
   */
  autoComplete?: string;
  required?: boolean;
  disabled?: boolean;
  /** The rules apply either way. */
  showRequirements?: boolean;
  inputLabelProps?: InputLabelProps;
  sx?: SxProps<Theme>;
}

/** The field for choosing a new password. */
export function PasswordField({
  id,
  name = "password",
  label = "Password",
  placeholder = "Password",
  autoComplete = "new-password",
  required = true,
  disabled = false,
  showRequirements = true,
  inputLabelProps,
  sx,
}: Props) {
  // An empty `id` is treated like a missing one.
  return (
    <Box sx={sx}>
      <FormTextField
        {...{ name, label, placeholder, autoComplete, required, disabled }}
        id={id || undefined}
        type="password"
        allowShrink
        validation={passwordRules(required)}
        slotProps={{ inputLabel: inputLabelProps }}
      />
      {showRequirements && <PasswordChecklist name={name} />}
    </Box>
  );
}
