/*
 * Checks the test code on a full page, the last screen of the flow. The submitted code goes to
 * `confirmCode`, and the verdict leads either out of the flow with a notice or to an alert on top
 * of the page. The page sends no code itself: both the back arrow and "Send Another Code" return
 * to the delivery settings, where submitting sends a new one.
 */
import LockOpenOutlinedIcon from "@mui/icons-material/LockOpenOutlined";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { useAutoFocus } from "~/ui/dialogs/useAutoFocus";
import { useDialog } from "~/ui/dialogs/useDialog";
import { FormActions } from "~/ui/form/FormActions";
import { Input } from "~/ui/older/fields/Input";
import { LegacyButton } from "~/ui/older/LegacyButton";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageContent } from "~/ui/page/PageContent";
import { PageTitle } from "~/ui/page/PageTitle";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { verificationCodeRegex } from "~/ui/validators/patterns";
import { UserInfo } from "../../UserInfo";
import { useConfirmTestCode } from "../twoFactorRequests";
import { type Delivery, MAX_CODE_LENGTH } from "../twoFactorRules";

/**
 * `onNavigateBack` goes one screen back within the flow, while `onLeave` ends it, for cancelling
 * as well as after a right code.
 */
type Props = { delivery: Delivery; onNavigateBack: () => void; onLeave: () => void };

/**
 * An empty code passes both rules: its length is 0, and `!code` skips the pattern. So an empty
 * field shows no format error, and its absence is left to `required`.
 */
const codeRules = [
  { method: (code: string) => code.length <= MAX_CODE_LENGTH, message: "Must have exactly 6 digits" },
  { method: (code: string) => !code || verificationCodeRegex.test(code), message: "Invalid format" },
];

export function VerifyTestCodePage({ delivery, onNavigateBack, onLeave }: Props) {
  const { open } = useDialog();
  // Makes the input controlled. It is not cleared after a wrong code, so the user can correct a
  // single character instead of typing it all again.
  const [code, setCode] = useState("");
  const { enqueueInfoSnackbar } = useSnackbar();
  const confirmCode = useConfirmTestCode(delivery);
  const isStillShown = useIsStillShown();

  // `mfaCode` comes from the submitted form under the input's name, not from the `code` state, so
  // the name and this key have to agree. Verdicts other than "right" and "wrong" change nothing on
  // the page.
  async function verify({ mfaCode }: { mfaCode: string }) {
    const verdict = await confirmCode(mfaCode);
    if (verdict === "right") {
      enqueueInfoSnackbar("Success! Your test code was successfully verified.", { autoHideDuration: 3000 });
      // The answer may come after the user has gone elsewhere. Leaving navigates to the user
      // settings, so without this check a late answer would pull them away from the page they had
      // moved to.
      if (isStillShown()) onLeave();
    } else if (verdict === "wrong") {
      // The alert is not waited for; `verify` ends at once, and the page underneath keeps its
      // state.
      void open({
        variant: "alert",
        color: "danger",
        titleContent: "Invalid Code",
        content: "Please enter a valid verification code.",
        closeButtonContent: "OK",
      });
    }
  }

  return (
    <BaseLayout page="verify-test-code">
      <PageContent
        header={
          <PageTitle
            title="Verify Test Code"
            description="Please enter the test code sent to the phone number or email specified for this account."
            backArrow
            backClickHandler={onNavigateBack}
          />
        }
        onSubmit={verify}
        footer={<FormActions rightAligned confirmButtonContent="Verify" onCancel={onLeave} />}
      >
        <Stack sx={{ gap: 4, pb: 4 }}>
          <UserInfo />
          <Stack sx={{ alignSelf: "center", gap: 2, width: "100%", maxWidth: "22rem" }}>
            <LockOpenOutlinedIcon color="disabled" sx={{ alignSelf: "center", fontSize: "4rem" }} />
            <Input
              name="mfaCode"
              label="Enter the verification code"
              placeholder="ex: 1A1-232"
              autoComplete="one-time-code"
              inputMode="numeric"
              required
              validators={codeRules}
              value={code}
              onChange={setCode}
              forwardedRef={useAutoFocus()}
            />
            <Divider sx={{ typography: "body2", color: "text.secondary" }}>OR</Divider>
            <LegacyButton variant="text" fullWidth onClick={onNavigateBack}>
              Send Another Code
            </LegacyButton>
          </Stack>
        </Stack>
      </PageContent>
    </BaseLayout>
  );
}
