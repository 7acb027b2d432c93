import { useNavigate } from "react-router";
import { getPlatform } from "~/services/phone/platform";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import {
  type NotificationSwitches,
  useGetUsersPreferencesV1Query,
  usePostUsersPreferencesV1Mutation,
  userApi,
} from "~/services/slices/user.slice";
import { storedRecord } from "~/services/storedRecord";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { withEditedValues } from "~/ui/form/changedValues";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { storedSwitches } from "./notificationSwitches";
import { useThemePreview } from "./useThemePreview";

export const SETTINGS_UNREAD = "Your settings could not be read.";
export const OPS_TWO_FACTOR_NOTE = "You are not able to change two-factor authentication as an ops user.";

/** Previewing, saving and leaving, for the settings page of either generation. */
export function useUserSettings() {
  const navigate = useNavigate();
  const user = useUserDetails();
  const { isOps, activatePushNotifications } = user;
  const isStillShown = useIsStillShown();
  const { goBackOr } = useLeaveScreen();
  const theme = useThemePreview();
  // The answer arrives through the user's record, which the shell draws from the same cache entry. Whoever returns to the tab
  // may have changed something in another one, and a save sends every switch.
  const preferencesRead = useGetUsersPreferencesV1Query(undefined, { ...ON_OPENING, refetchOnFocus: true });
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
    try {
      // Every switch is sent, and those left alone may have been changed on another device.
      await storedRecord(userApi.endpoints.getUsersPreferencesV1, undefined).change((fresh) =>
        storePreferences(withEditedValues(storedSwitches(fresh), storedSwitches(user), preferences)).unwrap(),
      );
    } catch {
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
