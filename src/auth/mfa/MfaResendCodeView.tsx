/*
 * Lets the user choose how another verification code is sent, then returns to code entry through
 * onSent. The account decides the choices: without a number that can be texted, e-mail is the only
 * option and the default. The radio value held by the form picks the icon, the address shown and
 * the method requested. When a bot check applies, its state gates the submit button and its field
 * travels with the request.
 */
import LaptopIcon from "@mui/icons-material/Laptop";
import SmartphoneIcon from "@mui/icons-material/Smartphone";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect } from "react";
import { useForm, useWatch } from "react-hook-form";
import { failureText } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useBotCheck } from "../botCheck/useBotCheck";
import { returnToLogin } from "../returnToLogin";
import { StepHeading } from "../StepHeading";
import { AccountDetail, AccountPanel } from "./AccountDetail";
import { canBeTexted, type MfaAccount, phoneText } from "./MfaAccount";
import { usePostUsersMfasendtokenV1Mutation } from "./mfa.slice";

type Props = { nextActionId: string; account: MfaAccount; onSent: () => void };
type Values = { method: "text" | "email" };

/**
 * These values are the form's own, in lower case; resend translates them into the "TEXT" and
 * "EMAIL" that the request type demands.
 */
const BY_TEXT = { value: "text", label: "Text me a verification code." };
const BY_EMAIL = { value: "email", label: "Email me a verification code." };

export function MfaResendCodeView({ nextActionId, account, onSent }: Props) {
  const { enqueueErrorSnackbar, enqueueSuccessSnackbar } = useSnackbar();
  const [sendCode, { isLoading }] = usePostUsersMfasendtokenV1Mutation();
  const botCheck = useBotCheck(FeatureFlag.turnstileMfaSendToken);
  // False for operations staff even when they have a phone number, and for accounts without one.
  const hasPhone = canBeTexted(account);
  // The form is created here rather than inside FormV2 because the method is watched and focused
  // from this component. The default must be one of the options offered, or no radio would be
  // checked.
  const form = useForm<Values>({ mode: "onChange", defaultValues: { method: hasPhone ? "text" : "email" } });
  // Subscribes to the one field, so that the icon and address below follow the choice at once.
  const isByText = useWatch({ control: form.control, name: "method" }) === "text";
  // The button that led here is gone, and the focus with it.
  useEffect(() => form.setFocus("method"), [form]);

  async function resend() {
    // The submit button is disabled in this state too; the check covers a submit that doesn't come
    // from the button.
    if (botCheck.isMissing) return enqueueErrorSnackbar("Please complete the security verification.");
    const { error } = await sendCode({ nextActionId, method: isByText ? "TEXT" : "EMAIL", ...botCheck.requestField });
    if (error) {
      // The failed attempt may have used up the bot-check token, so the next one starts with a
      // fresh check. After a success this isn't needed, because onSent replaces the whole view.
      botCheck.startOver();
      return enqueueErrorSnackbar(failureText(error, "Code not resent!"));
    }
    enqueueSuccessSnackbar("Your verification code is successfully sent.");
    onSent();
  }

  return (
    <FormV2 formContext={form} onSuccess={resend}>
      <Stack spacing={4}>
        <StepHeading>Resend Verification Code</StepHeading>
        <Typography>
          A verification code is required to access your account. You can get the verification code using your{" "}
          {hasPhone ? "mobile phone or email" : "email"}.
        </Typography>
        <FormField type="radio" name="method" aria-label="Delivery method" options={hasPhone ? [BY_TEXT, BY_EMAIL] : [BY_EMAIL]} />
        <AccountPanel sx={{ alignItems: "center", columnGap: 3 }}>
          {isByText ? <SmartphoneIcon color="primary" /> : <LaptopIcon color="primary" />}
          <AccountDetail caption={isByText ? "Phone" : "Email"}>{isByText ? phoneText(account) : account.username}</AccountDetail>
        </AccountPanel>
        {botCheck.widget}
        <Stack direction={{ xs: "column", sm: "row" }} spacing={2} sx={{ justifyContent: "flex-end" }}>
          <Button variant="text" size="large" onClick={returnToLogin}>
            Return to login
          </Button>
          <SubmitButton disabled={botCheck.isMissing} loadingPosition="start">
            {isLoading ? "Sending..." : "Send another code"}
          </SubmitButton>
        </Stack>
      </Stack>
    </FormV2>
  );
}
