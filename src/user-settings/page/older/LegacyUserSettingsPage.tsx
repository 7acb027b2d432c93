/*
 * Draws the older settings page, which keeps unsaved notification edits in its own state and lays
 * them over the stored values. The theme is previewed at once through the settings hook, and a
 * save sends the merged switches and then reloads the session. Two-factor authentication is
 * handled outside the save: turning it off asks for the password first, turning it on leads to
 * another page. Cancelling, or a navigation with state to this same page, ends what wasn't saved
 * without the page being rebuilt.
 */
import SettingsOutlinedIcon from "@mui/icons-material/SettingsOutlined";
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { NavigationType, useLocation, useNavigate, useNavigationType } from "react-router";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import type { NotificationSwitches } from "~/services/slices/user.slice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormActions } from "~/ui/form/FormActions";
import { Type } from "~/ui/older/Type";
import { PageContent } from "~/ui/page/PageContent";
import { PageTitle } from "~/ui/page/PageTitle";
import { SettingLink } from "~/ui/setting-rows/SettingLink";
import { ToggleCard } from "~/ui/setting-rows/ToggleCard";
import { VerifyPasswordPage } from "../../two-factor/older/VerifyPasswordPage";
import { useDisableTwoFactor } from "../../two-factor/twoFactorRequests";
import { UserInfo } from "../../UserInfo";
import {
  deliverySwitches,
  deviceEventSwitches,
  mainSwitch,
  type NotificationSwitch,
  storedSwitches,
  usePushRegistration,
} from "../notificationSwitches";
import { OPS_TWO_FACTOR_NOTE, SETTINGS_UNREAD, useUserSettings } from "../useUserSettings";
import { LinkAccounts } from "./linked-accounts/LinkAccounts";

const subPages = RoutePath.userSettings.children;

export function LegacyUserSettingsPage() {
  const navigate = useNavigate();
  const user = useUserDetails();
  const { reloadSessionInfo, isOps, isSSOUser, accountLinked, accountsLinked, accountsLinkedVantyr } = user;
  const { theme, save, cancelChanges, reading, readAgain } = useUserSettings();
  const { disable, isDisabling } = useDisableTwoFactor();
  const [isAskingForPassword, setIsAskingForPassword] = useState(false);
  // Held here and not by the fields, which leave the form while they are hidden and during the password check.
  const [edits, setEdits] = useState<Partial<NotificationSwitches>>({});
  // Only touched switches are in the edits, so the others go on following the stored values. With
  // emailEnabled and inAppEnabled stored as off and an edit of emailEnabled to on, a later reading
  // can still change inAppEnabled.
  const switches = { ...storedSwitches(user), ...edits };
  // Undefined while the user details don't say, and then the two-factor card isn't drawn. While
  // the request to disable is running this is already false, so the switch shows off and the two
  // links are gone.
  const isMfaEnabled = user.mfaEnabled && !isDisabling;

  // The void keeps the promise from being returned to React, which expects a cleanup function or
  // nothing from an effect.
  useEffect(() => void reloadSessionInfo(), [reloadSessionInfo]);
  // A navigation to the page that is already open doesn't unmount it, so the theme preview has to
  // be ended explicitly.
  useOnNavigationWithState(theme.restore);

  // The session is reloaded only after a successful save. After a refusal the edits stay as they
  // are, and the caller is told false.
  async function saveAndReload() {
    const isSaved = await save(switches);
    if (isSaved) await reloadSessionInfo();
    return isSaved;
  }

  function cancel() {
    // After a visit to a sub-page, one step back is this same page.
    setEdits({});
    cancelChanges();
  }

  // Neither branch changes the setting itself. Turning it on replaces this page in the history, so
  // a step back from the next page doesn't return here.
  function toggleTwoFactor() {
    if (isMfaEnabled) setIsAskingForPassword(true);
    else navigate(subPages.verificationCodeSettings, { replace: true });
  }

  // Takes the place of the whole page but comes after all hooks, whose order must not change
  // between renders. The edits live in this component and so outlast the password check.
  if (isAskingForPassword) {
    return (
      <VerifyPasswordPage
        isMfaEnabled
        onCancel={() => setIsAskingForPassword(false)}
        onVerifiedPassword={(botCheckField) => {
          // The settings come back at once, while the request is still running. The outcome isn't
          // awaited here.
          setIsAskingForPassword(false);
          void disable(botCheckField);
        }}
      />
    );
  }

  // The three sources of linked accounts are merged into one list: absent ones are skipped and
  // lists are flattened, so nothing, [a, b] and [c] become [a, b, c].
  return (
    <Box data-testid="account-settings" sx={{ height: "100%" }}>
      <PageContent onSubmit={saveAndReload} footer={<FormActions confirmButtonDisabled={reading !== "answered"} onCancel={cancel} />}>
        <Stack spacing={4} sx={{ p: { xs: 3, sm: 4 } }}>
          <PageTitle title="User Settings" IconComponent={SettingsOutlinedIcon} />
          <UserInfo />
          {reading === "failed" && <ReadFailure text={SETTINGS_UNREAD} onReload={readAgain} />}
          <LinkAccounts accountsLinked={[accountLinked, accountsLinked, accountsLinkedVantyr].flatMap((accounts) => accounts ?? [])} />
          <Box sx={{ display: "grid", gridTemplateColumns: { xs: "1fr", md: "1fr 1fr" }, gap: 4 }}>
            <Column title="Account Settings">
              <ToggleCard
                id="qa_user_settings_dark_theme_toggle"
                name="darkmode"
                title="Enable Dark Theme"
                checked={theme.isDark}
                onChange={theme.preview}
              />
              {isMfaEnabled !== undefined && !isSSOUser && (
                <ToggleCard
                  id="qa_user_settings_two_factor_auth_toggle"
                  name="twofactor"
                  title="Enable Two-Factor Authentication"
                  description={isOps && OPS_TWO_FACTOR_NOTE}
                  disabled={isOps}
                  checked={isMfaEnabled}
                  onChange={toggleTwoFactor}
                />
              )}
              {isMfaEnabled && !isOps && !isSSOUser && (
                <>
                  <SettingLink
                    id="qa_user_settings_verification_code_settings"
                    title="Verification Code Settings"
                    description="Configure the delivery options for two-factor authorization codes"
                    linkTo={subPages.verificationCodeSettings}
                  />
                  <SettingLink
                    id="qa_user_settings_known_devices"
                    title="Known Devices"
                    description="View all verified devices for this Velmora account"
                    linkTo={subPages.knownDevices}
                  />
                </>
              )}
            </Column>
            {!isOps && <NotificationColumn switches={switches} onEdit={(edit) => setEdits({ ...edits, ...edit })} />}
          </Box>
        </Stack>
      </PageContent>
    </Box>
  );
}

function Column({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section>
      <Type tag="h2" variant="h3" sx={{ mb: 2 }}>
        {title}
      </Type>
      {children}
    </section>
  );
}

/**
 * An edit holds just the switch that was changed, and the page merges it into the earlier ones.
 */
type NotificationProps = { switches: NotificationSwitches; onEdit: (edit: Partial<NotificationSwitches>) => void };

function NotificationColumn({ switches, onEdit }: NotificationProps) {
  // Takes the edited value, so switching notifications on registers the phone before a save.
  usePushRegistration(switches.notificationsEnabled);
  // Called as a function and not rendered as a component. A component defined in here would be a
  // new type on each render, and its cards would be mounted afresh each time.
  const card = ({ name, ...texts }: NotificationSwitch) => (
    <ToggleCard key={name} {...texts} name={name} checked={switches[name]} onChange={(isOn) => onEdit({ [name]: isOn })} />
  );
  return (
    <Column title="Global Notification Settings">
      {card(mainSwitch)}
      {switches.notificationsEnabled && (
        <>
          {deliverySwitches.map((row) => card({ ...row, description: "" }))}
          {deviceEventSwitches.map(card)}
        </>
      )}
    </Column>
  );
}

/** Steps back and forward in the history don't count, nor does the navigation that opened the page. */
function useOnNavigationWithState(action: () => void) {
  // The router gives each navigation a key of its own, even when the path stays the same. That is
  // how a navigation from this page to itself can be noticed.
  const { key, state } = useLocation();
  const isHistoryStep = useNavigationType() === NavigationType.Pop;
  // Keeps the key from the first render, since later values passed to useRef are ignored.
  const openingKey = useRef(key);
  // Sees the latest state, navigation type and action without making the effect depend on them.
  // Otherwise a new action function on a later render would set it off without any navigation.
  const act = useEffectEvent(() => state && !isHistoryStep && action());
  useEffect(() => {
    // If the page opens with key k1, nothing happens. A move to k2 with state runs the action;
    // without state, or as a step through the history, it doesn't.
    if (key !== openingKey.current) act();
  }, [key]);
}
