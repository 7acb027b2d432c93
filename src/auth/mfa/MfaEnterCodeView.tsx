/*
 * Takes the verification code, has the service check it and hands the reply to the parent once its
 * tokens are stored. The mutation's error drives the form between attempts: a refusal marks the
 * field and blocks Verify until an edit resets the mutation, whereas an unreachable service leaves
 * the same code ready to be sent again. While a request runs, the inputs and the resend button are
 * disabled.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect } from "react";
import { failureText, isRefusal, UNREACHABLE_TEXT } from "~/services/failure";
import { useAutoFocus } from "~/ui/dialogs/useAutoFocus";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { Footer } from "~/ui/older/form/Footer";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { returnToLogin } from "../returnToLogin";
import { StepHeading } from "../StepHeading";
import { storeVerifiedTokens } from "../tokens";
import { AccountDetail, AccountPanel } from "./AccountDetail";
import { isOpsUser, type MfaAccount, phoneText } from "./MfaAccount";
import { type MfaVerifyResponse, usePostUsersMfaverifytokenV1Mutation } from "./mfa.slice";

type Props = { nextActionId: string; account: MfaAccount; onVerified: (reply: MfaVerifyResponse) => void; onResend: () => void };
type Values = { mfaCode: string; rememberDevice: boolean };

/** A code copied from a message often brings blanks along; they are never sent, so they don't count. */
function checkCode(typed: string) {
  const code = typed.trim();
  // Seven characters leave room for six digits and a hyphen. "12345678" gets this message, while
  // "1234567" passes on to the pattern and fails there as an invalid format.
  if (code.length > 7) return "Must have exactly 6 digits";
  // A validator of react-hook-form returns true to accept and a string to refuse. "123456" and
  // "123-456" match; "12-3456" doesn't, as the hyphen may stand only in the middle.
  return /^\d{3}-?\d{3}$/.test(code) || "Invalid format";
}

const codeRules = { required: "This field is required", validate: checkCode };
const refusedOutline = { "& .MuiOutlinedInput-notchedOutline": { borderWidth: 2 } };
/**
 * Shared by the snackbar and the field's helper text, so that both word a refusal alike.
 */
const describe = (failure: unknown) => failureText(failure, "Verification failed");

export function MfaEnterCodeView({ nextActionId, account, onVerified, onResend }: Props) {
  const { enqueueErrorSnackbar } = useSnackbar();
  const [verifyCode, { isLoading, error, reset }] = usePostUsersMfaverifytokenV1Mutation();
  const codeInput = useAutoFocus<HTMLInputElement>();
  const isOps = isOpsUser(account);
  // Out of reach, the service has not judged the code, which can be sent again as it stands.
  const isRefused = isRefusal(error);

  // The field lost the focus while it was disabled.
  useEffect(() => {
    // Each failed attempt brings a new error, which runs this again; the reset after an edit
    // clears the error and leaves the focus alone.
    if (error) codeInput.current?.focus();
  }, [error, codeInput]);

  async function verify({ mfaCode, rememberDevice }: Values) {
    // This error belongs to the attempt just made. The outer one is what the last render saw and
    // would be out of date here. The code is trimmed again because validation trims only its own
    // copy.
    const { data: reply, error } = await verifyCode({ nextActionId, mfaCode: mfaCode.trim(), rememberDevice });
    if (!reply) return enqueueErrorSnackbar(isRefusal(error) ? describe(error) : UNREACHABLE_TEXT);
    // Storing comes before onVerified, which may end in a page reload that has to find the tokens
    // in place.
    storeVerifiedTokens(reply);
    onVerified(reply);
  }

  // Only the code field calls reset, so ticking "Remember me" after a refusal doesn't make Verify
  // available again.
  return (
    <FormV2 onSuccess={verify}>
      <Stack spacing={4} sx={{ "& .Footer__wrapper": { position: "static", p: 0, alignItems: "stretch", gap: 2 } }}>
        <StepHeading>Two-Factor Authentication</StepHeading>
        <AccountPanel sx={{ flexDirection: { xs: "column", sm: "row" } }}>
          <AccountDetail caption="Account">{account.username}</AccountDetail>
          {!isOps && <AccountDetail caption="Phone">{phoneText(account)}</AccountDetail>}
        </AccountPanel>
        <Typography>
          Please enter the verification code sent to {isOps ? "your email address" : "the phone number or email specified for this account"}
          .
        </Typography>
        <Stack spacing={4}>
          <FormField
            name="mfaCode"
            size="medium"
            label="Verification Code"
            placeholder="ex: 1A1-232"
            autoComplete="off"
            inputRef={codeInput}
            validation={codeRules}
            disabled={isLoading}
            onValueChange={reset}
            slotProps={{ htmlInput: { inputMode: "numeric" } }}
            {...(isRefused && { error: true, helperText: describe(error), sx: refusedOutline })}
          />
          <Box>
            <FormField type="checkbox" id="mfa-remember-me" name="rememberDevice" label="Remember me" disabled={isLoading} />
            <Divider
              textAlign="left"
              sx={{
                my: 1,
                typography: "caption",
                color: "text.secondary",
                "&::before": { display: "none" },
                "&::after": { width: "100%" },
                "& > span": { pl: 0 },
              }}
            >
              OR
            </Divider>
            <Button variant="text" data-testid="resend-code-link" disabled={isLoading} onClick={onResend} sx={{ ml: "-8px" }}>
              Send Another Code
            </Button>
          </Box>
        </Stack>
        <Footer shadowless stackOnMobile onCancel={returnToLogin} confirmButtonContent="Verify" confirmButtonDisabled={isRefused} />
      </Stack>
    </FormV2>
  );
}
