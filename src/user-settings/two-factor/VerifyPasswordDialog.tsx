/*
 * Asks for the current password in a dialog before two-factor settings may be changed. The check
 * itself is in `usePasswordCheck`, which gets the caller's props and a callback for a wrong
 * password; this dialog adds the form and shows the error.
 */
import Typography from "@mui/material/Typography";
import { useForm } from "react-hook-form";
import { useAutoFocus } from "~/ui/dialogs/useAutoFocus";
import { TextFieldPassword } from "~/ui/fields/password/TextFieldPassword";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { StepDialog } from "./StepDialog";
import { type PasswordCheckProps, usePasswordCheck } from "./twoFactorRequests";
import { MAX_PASSWORD_LENGTH, passwordPrompt } from "./twoFactorRules";

const passwordRules = {
  required: "Password is required",
  maxLength: { value: MAX_PASSWORD_LENGTH, message: `Password must be at most ${MAX_PASSWORD_LENGTH} characters long` },
};

export function VerifyPasswordDialog(props: PasswordCheckProps) {
  // Validates on each change, so that an error, which blocks the confirm button, goes away as soon
  // as the text is valid again.
  const form = useForm({ mode: "onChange", defaultValues: { password: "" } });
  const { enqueueErrorSnackbar } = useSnackbar();
  // The callback uses `resetBotCheck` from the very result it is passed for. That works because it
  // runs only after a submit, when the constant has long been assigned.
  const { verify, botCheckWidget, resetBotCheck } = usePasswordCheck(props, () => {
    resetBotCheck();
    // Set by hand, as no field rule can know this. It disables the confirm button until the
    // password is edited, so the same wrong one isn't simply sent again.
    form.setError("password", { message: "Invalid password" });
    enqueueErrorSnackbar("Invalid password");
  });

  return (
    <StepDialog
      title="Verify Password"
      form={form}
      confirmText="Verify & Continue"
      isBlocked={Boolean(form.formState.errors.password)}
      onSubmit={verify}
      onClose={props.onCancel}
    >
      <Typography>{passwordPrompt(props.isMfaEnabled)}</Typography>
      <CurrentPasswordField />
      {botCheckWidget}
    </StepDialog>
  );
}

// A component of its own: a dialog draws its content one render late, and only then is there a field to focus.
function CurrentPasswordField() {
  return (
    <TextFieldPassword
      id="twoFactor_verifyPassword"
      name="password"
      placeholder="Enter Password"
      autoComplete="current-password"
      validation={passwordRules}
      inputRef={useAutoFocus()}
      slotProps={{ htmlInput: { "aria-label": "Password" } }}
      sx={{ maxWidth: "26rem" }}
    />
  );
}
