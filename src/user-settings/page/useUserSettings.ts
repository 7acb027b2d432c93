import { useNavigate } from "react-router";
import { getPlatform } from "~/services/phone/platform";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { type NotificationSwitches, useGetUsersPreferencesV1Query, usePostUsersPreferencesV1Mutation } from "~/services/slices/user.slice";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useThemePreview } from "./useThemePreview";

export const SETTINGS_UNREAD = "Your settings could not be read.";
export const OPS_TWO_FACTOR_NOTE = "You are not able to change two-factor authentication as an ops user.";

/** Previewing, saving and leaving, for the settings page of either generation. */
export function useUserSettings() {
  const navigate = useNavigate();
  const { isOps, activatePushNotifications } = useUserDetails();
  const isStillShown = useIsStillShown();
  const { goBackOr } = useLeaveScreen();
  const theme = useThemePreview();
  // The answer arrives through the user's record, which the shell draws from the same cache entry.
  const preferencesRead = useGetUsersPreferencesV1Query(undefined, ON_OPENING);
  const reading = useReadOnOpening(preferencesRead);
  const [storePreferences] = usePostUsersPreferencesV1Mutation();
  const { enqueueErrorSnackbar, enqueueSuccessSnackbar } = useSnackbar();

  function leave() {
    const { isNative, isIOS } = getPlatform();
    // Operations staff have no customers of their own.
    if (isNative && isIOS) navigate(isOps ? "/" : RoutePath.customers);
    else goBackOr("/");
  }

  /** Answers whether the service took the preferences. The theme that was shown when the save began is kept with them. */
  async function save(preferences: NotificationSwitches & { darkmode?: boolean }) {
    const { error } = await storePreferences(preferences);
    if (error) {
      enqueueErrorSnackbar("Your settings could not be updated, please try again later");
      return false;
    }
    theme.keep(theme.isDark);
    // The switches alone register no phone: the service goes by what is stored.
    void activatePushNotifications();
    enqueueSuccessSnackbar("Your settings have been updated");
    if (isStillShown()) leave();
    return true;
  }

  function cancelChanges() {
    theme.restore();
    leave();
  }

  return { theme, save, cancelChanges, reading, readAgain: preferencesRead.refetch };
}
