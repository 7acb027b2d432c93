/*
 * Lets the user choose how verification codes are delivered, and sends a test code to try the
 * choice. The values start from the given delivery, pass through `sendTestCode` on submit, and a
 * success is handed on through `onSuccess`. The phone field follows the chosen method by watching
 * the form, while the email address is only shown, since it is the username.
 */
import Box from "@mui/material/Box";
import Paper from "@mui/material/Paper";
import Tooltip from "@mui/material/Tooltip";
import Typography from "@mui/material/Typography";
import { useId, useState } from "react";
import { useForm, useWatch } from "react-hook-form";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { IntlTelFormTextField } from "~/ui/fields/phone/IntlTelFormTextField";
import { FormField } from "~/ui/form/FormField";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";
import { StepDialog } from "./StepDialog";
import { useSendTestCode } from "./twoFactorRequests";
import { DELIVERY_NOT_SAVED, type Delivery, methodOptions } from "./twoFactorRules";

type Props = { delivery: Delivery; onSuccess: (delivery: Delivery) => void; onClose: () => void };

export function VerificationCodeSettingsDialog({ delivery, onSuccess, onClose }: Props) {
  // `onSubmit` takes the number from `phoneNumberIntl`, not from `phoneNumber`, the name given to
  // the field below. The key here and the one read there have to stay the same.
  const form = useForm({ mode: "onChange", defaultValues: { method: delivery.method, phoneNumberIntl: delivery.phoneNumber } });
  const reportFailure = useApiErrorSnackbar();
  // The hook gets both outcomes as callbacks. A failure is reported with the text for an unsaved
  // delivery, and the dialog stays open with what was entered.
  const { sendTestCode, botCheck } = useSendTestCode(onSuccess, (failure) => reportFailure(failure, DELIVERY_NOT_SAVED));
  // Ties the visible heading to the radio group, which has no label of its own.
  const methodHeadingId = useId();

  return (
    <StepDialog
      title="Verification Code Settings"
      form={form}
      confirmText="Save & Continue"
      isBlocked={botCheck.isMissing}
      onSubmit={({ method, phoneNumberIntl }) => sendTestCode({ method, phoneNumber: phoneNumberIntl })}
      onClose={onClose}
    >
      <Typography>
        Please select your preferred two-factor authentication delivery method. This setting will take effect on the next Velmora sign-in.
      </Typography>
      <div>
        <Typography id={methodHeadingId} variant="h6" component="h3" gutterBottom>
          Contact Method
        </Typography>
        <FormField type="radio" name="method" options={methodOptions} aria-labelledby={methodHeadingId} />
      </div>
      <Paper variant="outlined" sx={{ p: 3, pb: 4 }}>
        <Typography variant="h6" component="h3" sx={{ mb: 3 }}>
          Contact Information
        </Typography>
        <Box sx={{ display: "grid", gridTemplateColumns: { xs: "minmax(0, 1fr)", md: "repeat(2, minmax(0, 1fr))" }, gap: 4 }}>
          <TwoFactorPhoneField />
          <EmailAddress />
        </Box>
      </Paper>
      {botCheck.widget}
    </StepDialog>
  );
}

function TwoFactorPhoneField() {
  // No `control` is passed, so the form is taken from the context: this component works only
  // inside a form provider.
  const isByEmailOnly = useWatch<Delivery, "method">({ name: "method" }) === "EMAIL";
  // With "EMAIL" chosen the rules are disabled, so a missing number doesn't hold up the form. With
  // another method the number is required.
  const validation = { required: "This field is required", disabled: isByEmailOnly };
  return <IntlTelFormTextField name="phoneNumber" label="Phone Number" fullWidth validation={validation} />;
}

function EmailAddress() {
  const { username } = useUserDetails();
  // Measured each time the pointer enters, because the width depends on the window. A text 260
  // pixels wide in a line of 200 gives true and a tooltip with the full address; one that fits
  // gives false, for which MUI shows no tooltip.
  const [isCut, setIsCut] = useState(false);
  return (
    <div id="qa_verification_code_settings_email_address">
      <Typography component="div" variant="caption" color="textSecondary" sx={{ textTransform: "uppercase" }}>
        Email
      </Typography>
      <Tooltip title={isCut && username}>
        <Typography noWrap color="primary" onPointerEnter={({ currentTarget: line }) => setIsCut(line.scrollWidth > line.clientWidth)}>
          {username}
        </Typography>
      </Tooltip>
    </div>
  );
}
