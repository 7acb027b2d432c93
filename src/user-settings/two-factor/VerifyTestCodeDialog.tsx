/*
 * Checks the test code that the user received, as the last of the two-factor steps. The code goes
 * to `confirmCode`, which is bound to the delivery, and its verdict decides between closing with a
 * success notice and marking the field. Sending another code is left to the caller through
 * `onResendCode`.
 */
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import { useForm } from "react-hook-form";
import { useAutoFocus } from "~/ui/dialogs/useAutoFocus";
import { FormField } from "~/ui/form/FormField";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { verificationCodeRegex } from "~/ui/validators/patterns";
import { StepDialog } from "./StepDialog";
import { useConfirmTestCode } from "./twoFactorRequests";
import { type Delivery, MAX_CODE_LENGTH } from "./twoFactorRules";

type Props = { delivery: Delivery; onResendCode: () => void; onClose: () => void };

/**
 * react-hook-form tests the length before the pattern, so a code that breaks both rules gets the
 * length message. Neither rule rejects an empty code; that is left to `required` on the field.
 */
const codeRules = {
  maxLength: { value: MAX_CODE_LENGTH, message: "Must have exactly 6 digits" },
  pattern: { value: verificationCodeRegex, message: "Invalid format" },
};

export function VerifyTestCodeDialog({ delivery, onResendCode, onClose }: Props) {
  const form = useForm({ mode: "onChange", defaultValues: { mfaCode: "" } });
  const confirmCode = useConfirmTestCode(delivery);
  const isStillShown = useIsStillShown();
  const { enqueueErrorSnackbar, enqueueSuccessSnackbar } = useSnackbar();

  // Handles just the verdicts "right" and "wrong". With any other one the dialog stays as it is,
  // with the code still in the field.
  async function verify({ mfaCode }: { mfaCode: string }) {
    const verdict = await confirmCode(mfaCode);
    if (verdict === "right") {
      enqueueSuccessSnackbar("Success! Your test code was successfully verified.");
      // The dialog may have been closed while the request ran. The success is announced even then,
      // but `onClose` is not called a second time.
      if (isStillShown()) onClose();
    } else if (verdict === "wrong") {
      // This error also disables the confirm button, until an edit makes the field valid again.
      form.setError("mfaCode", { message: "Invalid code" });
      enqueueErrorSnackbar("Invalid code");
    }
  }

  return (
    <StepDialog
      title="Verify Test Code"
      form={form}
      confirmText="Verify"
      isBlocked={Boolean(form.formState.errors.mfaCode)}
      onSubmit={verify}
      onClose={onClose}
    >
      <Divider />
      <CodeField />
      <Divider sx={{ typography: "body2", color: "text.secondary" }}>OR</Divider>
      <Button fullWidth variant="outlined" onClick={onResendCode}>
        Send Another Code
      </Button>
    </StepDialog>
  );
}

/**
 * Separate from the dialog so that `useAutoFocus` runs when the content is drawn and the input
 * exists.
 */
function CodeField() {
  return (
    <FormField
      name="mfaCode"
      label="Enter the verification code"
      placeholder="ex: 1A1-232"
      autoComplete="one-time-code"
      required
      fullWidth
      validation={codeRules}
      inputRef={useAutoFocus()}
      slotProps={{ htmlInput: { inputMode: "numeric" } }}
    />
  );
}
