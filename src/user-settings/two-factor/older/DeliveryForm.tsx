/*
 * Shows the delivery settings as a full page: phone number, email address and contact method. On
 * submit the form's values go straight to `sendTestCode`, which reports back through `onSent` or
 * the error notice. Only the method is held in state here, because the phone field depends on it
 * while the user is still choosing.
 */
import Box from "@mui/material/Box";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { FormActions } from "~/ui/form/FormActions";
import { Data } from "~/ui/older/Data";
import { IntlTelInput } from "~/ui/older/fields/IntlTelInput";
import { LegacyRadio } from "~/ui/older/fields/LegacyRadio";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageContent } from "~/ui/page/PageContent";
import { PageTitle } from "~/ui/page/PageTitle";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { UserInfo } from "../../UserInfo";
import { LONG_NOTICE, useSendTestCode } from "../twoFactorRequests";
import { DELIVERY_NOT_SAVED, type Delivery, methodOptions } from "../twoFactorRules";

type Props = { delivery: Delivery; onSent: (delivery: Delivery) => void; onLeave: () => void };

/**
 * Checks the characters alone, not how many digits there are: "+1 (20) 30-40" passes, "2030x"
 * fails because of the x. An empty text passes too.
 */
const phoneRules = [{ method: (text: string) => /^[\d .,+\-\\()]*$/.test(text), message: "Invalid" }];

/**
 * `delivery` supplies starting values only: a new one passed to a form already on screen changes
 * neither the method nor the number. The form has to be mounted again to show it, as happens when
 * the user comes back from the test code.
 */
export function DeliveryForm({ delivery, onSent, onLeave }: Props) {
  const { username } = useUserDetails();
  const [method, setMethod] = useState(delivery.method);
  const { enqueueErrorSnackbar } = useSnackbar();
  // The failure itself is not looked at: whatever the cause, the user gets the same text. The page
  // stays open with the values as entered.
  const { sendTestCode, botCheck } = useSendTestCode(onSent, () => enqueueErrorSnackbar(DELIVERY_NOT_SAVED, LONG_NOTICE));
  // With "EMAIL" the phone field is disabled and loses its validators as well, so no format error
  // can appear on a field that the user is unable to correct.
  const isByEmailOnly = method === "EMAIL";

  // The field names "phoneNumber" and "method" have to match the keys of `Delivery`, because the
  // submitted values are passed on without any mapping. Renaming a field here would leave
  // `sendTestCode` without its value.
  return (
    <BaseLayout page="verification-code-settings">
      <PageContent<Delivery>
        header={
          <PageTitle
            title="Verification Code Settings"
            description="Please specify how you want to receive verification codes for two-factor authentication. Note: this setting will take effect on the next Velmora sign-in."
            backArrow
            backClickHandler={onLeave}
          />
        }
        onSubmit={sendTestCode}
        footer={
          <FormActions
            rightAligned
            confirmButtonContent="Save & Send Test Code"
            confirmButtonDisabled={botCheck.isMissing}
            onCancel={onLeave}
          />
        }
      >
        <Stack spacing={4} sx={{ pb: 4 }}>
          <UserInfo />
          <Box sx={{ display: "grid", gridTemplateColumns: { xs: "1fr", sm: "minmax(0, 22rem) 1fr" }, columnGap: 6 }}>
            <IntlTelInput
              id="qa_verification_code_settings_phone_number"
              name="phoneNumber"
              label="Phone Number"
              placeholder="Enter Phone Number"
              defaultValue={delivery.phoneNumber}
              disabled={isByEmailOnly}
              validators={isByEmailOnly ? [] : phoneRules}
            />
            <Data id="qa_verification_code_settings_email_address" label="Email Address" sx={{ overflowWrap: "anywhere" }}>
              {username}
            </Data>
          </Box>
          <Divider />
          <div role="radiogroup" aria-label="Contact Method">
            {methodOptions.map(({ value, label }) => (
              <LegacyRadio
                key={value}
                id={`qa_verification_code_settings_radio_${value}`}
                name="method"
                label={label}
                value={value}
                checked={value === method}
                onChange={setMethod}
              />
            ))}
          </div>
          <Divider />
          {botCheck.widget}
        </Stack>
      </PageContent>
    </BaseLayout>
  );
}
