/*
 * Wraps the two-factor requests in hooks that decide what each outcome means for the user. The
 * password check comes first and hands its bot check field on, either to the request that turns
 * two-factor off or to the settings step. There, sending a test code saves the delivery, and
 * confirming that code completes the change. Once two-factor is confirmed or turned off, the
 * accepted values are written into the cached reads, because the mutations' own tags do not
 * refresh those.
 */
import { useBotCheck } from "~/auth/botCheck/useBotCheck";
import { isRefusal, UNREACHABLE_TEXT, withLostAnswer } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import type { UserDetails } from "~/services/session/UserContext";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { type UserPreferences, userApi } from "~/services/slices/user.slice";
import { store } from "~/services/store";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import {
  type TwoFactorUpdate,
  usePostUsersMfaconfirmsettingsV1Mutation,
  usePostUsersMfaupdatesettingsV1Mutation,
  usePostUsersValidatepasswordV1Mutation,
} from "./twoFactor.slice";
import { type Delivery, deliveryAdvice } from "./twoFactorRules";

export type BotCheckField = Pick<TwoFactorUpdate, "cf-turnstile-response">;

export const LONG_NOTICE = { autoHideDuration: 8000 };

// What the service has accepted goes into the cached reads, from which every screen draws the user's record.
function notePreferences(change: UserPreferences) {
  // Patches the cached answer without a request. If that read has no cached data yet, nothing
  // happens.
  store.dispatch(userApi.util.updateQueryData("getUsersPreferencesV1", undefined, (old) => ({ ...old, ...change })));
}

function noteDetails(change: Partial<UserDetails>) {
  // The phone number belongs to a different read than the method, so confirming a delivery by text
  // has to patch both.
  store.dispatch(userApi.util.updateQueryData("getUsersMydetailsV1", undefined, (old) => ({ ...old, ...change })));
}

export type PasswordCheckProps = {
  /** The check then leads to turning two-factor off, and shows the bot check for that request. */
  isMfaEnabled?: boolean;
  /**
   * Receives the bot check's field so that the request which follows can carry it. The password
   * request itself does not.
   */
  onVerifiedPassword: (botCheckField: BotCheckField) => void;
  onCancel: () => void;
};

/** An answer that arrives after the user has cancelled or left is dropped. */
export function usePasswordCheck({ isMfaEnabled, onVerifiedPassword }: PasswordCheckProps, onRefused: () => void) {
  const [validatePassword] = usePostUsersValidatepasswordV1Mutation();
  const botCheck = useBotCheck(FeatureFlag.turnstileMfaUpdateSettings);
  const { enqueueErrorSnackbar } = useSnackbar();
  const isStillShown = useIsStillShown();

  async function verify({ password }: { password: string }) {
    const { error } = await validatePassword({ password });
    // This comes before any outcome is handled, so a late failure is as silent as a late success.
    if (!isStillShown()) return;
    if (!error) onVerifiedPassword(botCheck.requestField);
    else if (isRefusal(error)) onRefused();
    else enqueueErrorSnackbar(UNREACHABLE_TEXT);
  }

  return { verify, botCheckWidget: isMfaEnabled && botCheck.widget, resetBotCheck: botCheck.startOver };
}

/** Saves where codes go, upon which the service sends a test code there. */
export function useSendTestCode(onSent: (delivery: Delivery) => void, reportOtherFailure: (failure: unknown) => void) {
  const [updateSettings] = usePostUsersMfaupdatesettingsV1Mutation();
  const botCheck = useBotCheck(FeatureFlag.turnstileMfaUpdateSettings);
  const { enqueueErrorSnackbar } = useSnackbar();
  const isStillShown = useIsStillShown();

  async function sendTestCode({ method, phoneNumber }: Delivery) {
    // Stops before any request is made, so the service is not asked to send a code.
    if (botCheck.isMissing) return void enqueueErrorSnackbar("Please complete the security verification.", { autoHideDuration: 5000 });
    // Spreading false adds nothing, so for EMAIL the phoneNumber key is absent rather than
    // undefined. TEXT and BOTH include it.
    const { error } = await updateSettings({ enabled: true, method, ...(method !== "EMAIL" && { phoneNumber }), ...botCheck.requestField });
    // A failure is reported even if the user has left, whereas success moves on to the next step
    // only while this one is still shown.
    if (error) report(error);
    else if (isStillShown()) onSent({ method, phoneNumber });
  }

  function report(failure: unknown) {
    // Every failure resets the bot check, so the next try needs a new one.
    botCheck.startOver();
    const advice = deliveryAdvice(failure);
    if (advice) enqueueErrorSnackbar(advice, LONG_NOTICE);
    else reportOtherFailure(failure);
  }

  return { sendTestCode, botCheck };
}

/** With the right code, two-factor is on with `delivery`. An unchecked one has been reported, and can be sent again. */
export function useConfirmTestCode(delivery: Delivery) {
  const [confirmSettings] = usePostUsersMfaconfirmsettingsV1Mutation();
  const { enqueueErrorSnackbar } = useSnackbar();

  return async (mfaCode: string): Promise<"right" | "wrong" | "unchecked"> => {
    const { error } = await confirmSettings({ mfaCode });
    if (isRefusal(error)) return "wrong";
    if (error) {
      enqueueErrorSnackbar(withLostAnswer(UNREACHABLE_TEXT, error));
      return "unchecked";
    }
    // Runs only after the confirmation. Until then the cached record keeps the old state, and an
    // abandoned test leaves the switch as it was.
    notePreferences({ mfaEnabled: true, mfaMethod: delivery.method });
    if (delivery.method !== "EMAIL") noteDetails({ phoneNumber: delivery.phoneNumber });
    return "right";
  };
}

export function useDisableTwoFactor() {
  const { mfaMethod } = useUserDetails();
  const [updateSettings, { isLoading }] = usePostUsersMfaupdatesettingsV1Mutation();
  const { enqueueErrorSnackbar, enqueueSuccessSnackbar } = useSnackbar();

  async function disable(botCheckField: BotCheckField) {
    // The request must name a method even when turning two-factor off, so an account with none
    // sends BOTH.
    const { error } = await updateSettings({ enabled: false, method: mfaMethod || "BOTH", ...botCheckField });
    if (error) return void enqueueErrorSnackbar("Your Settings could not be updated, please try again");
    // Only the switch changes here; the cached method stays as it was.
    notePreferences({ mfaEnabled: false });
    enqueueSuccessSnackbar("Your Settings have been updated");
  }

  return { disable, isDisabling: isLoading };
}
