/*
 * Asks for the current password on a page of its own before the two-factor settings open.
 * `usePasswordCheck` does the checking and tells the caller of a success through the props; a
 * wrong password comes back to the callback here, which opens an alert.
 */
import LockOutlinedIcon from "@mui/icons-material/LockOutlined";
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useAutoFocus } from "~/ui/dialogs/useAutoFocus";
import { useDialog } from "~/ui/dialogs/useDialog";
import { FormActions } from "~/ui/form/FormActions";
import { Card } from "~/ui/older/Card";
import { Input } from "~/ui/older/fields/Input";
import { LegacyForm } from "~/ui/older/form/LegacyForm";
import { useDocumentTitle } from "~/ui/page/useDocumentTitle";
import { type PasswordCheckProps, usePasswordCheck } from "../twoFactorRequests";
import { MAX_PASSWORD_LENGTH, passwordPrompt } from "../twoFactorRules";

export function VerifyPasswordPage(props: PasswordCheckProps) {
  const { open } = useDialog();
  // Held in state so that `check` can empty the field. The value that gets verified is the one the
  // form submits under the name "password".
  const [password, setPassword] = useState("");
  // Called for a wrong password only. The alert is not waited for, so the field behind it is
  // emptied without the user having to close it first.
  const { verify, botCheckWidget } = usePasswordCheck(props, () => {
    void open({
      variant: "alert",
      color: "danger",
      titleContent: "Invalid Password",
      content: "Please check the password and try again.",
      closeButtonContent: "Ok",
    });
  });
  useDocumentTitle("Verify Password");

  // Waits for the answer before it clears the field, so the text stays visible during the check.
  // It clears after a right password as well as a wrong one; if `verify` were to reject, the text
  // would stay.
  async function check(values: { password: string }) {
    await verify(values);
    setPassword("");
  }

  // `useAutoFocus` is called within this JSX, which is allowed only because the return is
  // unconditional: behind a condition the order of hooks would change. The input is drawn together
  // with the page, so it needs no component of its own as in the dialog.
  return (
    <Box sx={{ display: "grid", placeItems: "center", minHeight: "100%", p: 3 }}>
      <Card background="lighter" sx={{ width: "100%", maxWidth: "28rem", p: 5 }}>
        <LegacyForm onSubmit={check}>
          <Stack sx={{ alignItems: "center", gap: 2, mb: 4, textAlign: "center" }}>
            <LockOutlinedIcon color="primary" sx={{ fontSize: "3rem" }} />
            <Typography variant="h2" component="h1">
              Verify Password
            </Typography>
            <Typography>{passwordPrompt(props.isMfaEnabled)}</Typography>
          </Stack>
          <Input
            id="twoFactor_verifyPassword"
            name="password"
            type="password"
            label="Password"
            placeholder="Enter Password"
            autoComplete="current-password"
            hasShowPassword
            required
            maxLength={MAX_PASSWORD_LENGTH}
            value={password}
            onChange={setPassword}
            forwardedRef={useAutoFocus()}
          />
          {botCheckWidget}
          <FormActions rightAligned confirmButtonContent="Verify" onCancel={props.onCancel} sx={{ pt: 2, pb: 0 }} />
        </LegacyForm>
      </Card>
    </Box>
  );
}
