/*
 * Keeps the open step of the two-factor flow in a single state value and draws the dialog that
 * belongs to it, so no two can be open together. Both entries begin with the password. From there
 * the flow either ends by turning two-factor off or goes on to the settings and then the test
 * code, from which the user can return to the settings.
 */
import { useState } from "react";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { type BotCheckField, useDisableTwoFactor } from "./twoFactorRequests";
import { currentDelivery, type Delivery } from "./twoFactorRules";
import { VerificationCodeSettingsDialog } from "./VerificationCodeSettingsDialog";
import { VerifyPasswordDialog } from "./VerifyPasswordDialog";
import { VerifyTestCodeDialog } from "./VerifyTestCodeDialog";

/**
 * The later steps carry the delivery, so a code step cannot exist without knowing where its code
 * went.
 */
type Step = { name: "password"; leadsTo: "disabling" | "settings" } | { name: "settings" | "testCode"; delivery: Delivery };

/** The steps behind the two-factor switch and its settings row. `dialog` is the one that is open. */
export function useTwoFactorDialogs() {
  const user = useUserDetails();
  const { disable } = useDisableTwoFactor();
  const [step, setStep] = useState<Step>();
  const close = () => setStep(undefined);

  function goOn(botCheckField: BotCheckField) {
    if (step?.name === "password" && step.leadsTo === "disabling") {
      // Closes first and does not wait for the request, whose outcome appears in a snackbar.
      close();
      void disable(botCheckField);
    } else {
      // The form starts from the stored delivery, read only once the password has been verified.
      setStep({ name: "settings", delivery: currentDelivery(user) });
    }
  }

  return {
    toggle: () => setStep({ name: "password", leadsTo: user.mfaEnabled ? "disabling" : "settings" }),
    changeDelivery: () => setStep({ name: "password", leadsTo: "settings" }),
    dialog: (
      <>
        {step?.name === "password" && <VerifyPasswordDialog isMfaEnabled={user.mfaEnabled} onVerifiedPassword={goOn} onCancel={close} />}
        {step?.name === "settings" && (
          <VerificationCodeSettingsDialog
            delivery={step.delivery}
            onSuccess={(delivery) => setStep({ name: "testCode", delivery })}
            onClose={close}
          />
        )}
        {step?.name === "testCode" && (
          <VerifyTestCodeDialog delivery={step.delivery} onResendCode={() => setStep({ ...step, name: "settings" })} onClose={close} />
        )}
      </>
    ),
  };
}
