/*
 * Draws the newer settings page as one form that holds the theme choice and the notification
 * switches. Its starting values come from the user details and the current theme, and a submit
 * hands the form's values to the save function of the settings hook. Two-factor authentication
 * stands apart from that: its switch and links open dialogs or another page and don't wait for
 * SAVE. What a user is offered depends on whether they are an ops or SSO user and on whether
 * two-factor authentication is on.
 */
import DevicesIcon from "@mui/icons-material/Devices";
import SmsOutlinedIcon from "@mui/icons-material/SmsOutlined";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import { useFormContext, useWatch } from "react-hook-form";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import type { NotificationSwitches } from "~/services/slices/user.slice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageBase } from "~/ui/page/PageBase";
import { useTwoFactorDialogs } from "../two-factor/useTwoFactorDialogs";
import { UserInfoCard } from "../UserInfoCard";
import { deliverySwitches, deviceEventSwitches, mainSwitch, storedSwitches, usePushRegistration } from "./notificationSwitches";
import { SettingsLinkRow, SettingsSection, SettingsSwitchRow, TwoFactorToggleRow } from "./SettingsRows";
import { OPS_TWO_FACTOR_NOTE, SETTINGS_UNREAD, useUserSettings } from "./useUserSettings";

/**
 * Ops users see the two-factor switch disabled with a note, and no notification switches. SSO
 * users don't see the two-factor switch at all. The two links need two-factor authentication to be
 * on and a user who is neither.
 */
export function UserSettingsForm() {
  const user = useUserDetails();
  // SAVE stays disabled until the reading is "answered", so that values from before the reading
  // can't be stored over newer ones. A failed reading shows a message with a way to read again.
  const { theme, save, cancelChanges, reading, readAgain } = useUserSettings();
  // Its dialog is rendered beside the page and outside the form, which keeps the dialog's fields
  // out of the settings that SAVE sends.
  const twoFactor = useTwoFactorDialogs();
  const stored = storedSwitches(user);

  return (
    <BaseLayout page="user-settings">
      <PageBase page="user-settings-form" title="User Settings" description="Configure account user settings">
        <FormV2 id="settings-form" values={{ darkmode: theme.isDark, ...stored }} onSuccess={save}>
          <Stack spacing={4} sx={{ maxWidth: 800 }}>
            <UserInfoCard firstName={user.firstName} lastName={user.lastName} username={user.username} phoneNumber={user.phoneNumber} />
            <SettingsSection heading="Account Settings">
              {!user.isSSOUser && (
                <TwoFactorToggleRow
                  isEnabled={Boolean(user.mfaEnabled)}
                  disabled={user.isOps}
                  description={user.isOps ? OPS_TWO_FACTOR_NOTE : undefined}
                  onToggle={twoFactor.toggle}
                />
              )}
              {user.mfaEnabled && !user.isOps && !user.isSSOUser && (
                <>
                  <SettingsLinkRow
                    id="qa_user_settings_verification_code_settings"
                    icon={<SmsOutlinedIcon />}
                    title="Verification Code Settings"
                    onClick={twoFactor.changeDelivery}
                  />
                  <SettingsLinkRow
                    id="qa_user_settings_known_devices"
                    icon={<DevicesIcon />}
                    title="Known Devices"
                    linkTo={RoutePath.userSettings.children.knownDevices}
                  />
                </>
              )}
              <SettingsSwitchRow
                id="qa_user_settings_dark_theme_toggle"
                name="darkmode"
                title="Enable Dark Theme"
                onValueChange={theme.preview}
              />
            </SettingsSection>
            <Divider />
            {!user.isOps && <NotificationSettings stored={stored} />}
            {reading === "failed" && <ReadFailure text={SETTINGS_UNREAD} onReload={readAgain} />}
            <FormActions rightAligned confirmButtonContent="SAVE" confirmButtonDisabled={reading !== "answered"} onCancel={cancelChanges} />
          </Stack>
        </FormV2>
      </PageBase>
      {twoFactor.dialog}
    </BaseLayout>
  );
}

/**
 * Has to be rendered inside the form, because it finds the switches through the form's context.
 */
function NotificationSettings({ stored }: { stored: NotificationSwitches }) {
  const { setValue } = useFormContext<NotificationSwitches>();
  // Follows the value in the form and not the stored one, so the dependent switches appear, and
  // the phone is registered, before anything is saved.
  const areOn = useWatch<NotificationSwitches, "notificationsEnabled">({ name: "notificationsEnabled" });
  usePushRegistration(areOn);

  // Puts the five dependent switches back to what is stored. If deviceOnline is stored as on and
  // the user turns it off, then turns notifications off and on, it is on again.
  function startFromStored() {
    for (const { name } of [...deliverySwitches, ...deviceEventSwitches]) setValue(name, stored[name]);
  }

  // The values are reset only when the main switch goes on. Going off merely hides the other rows,
  // and their values are still sent with a save.
  return (
    <>
      <SettingsSection heading="Notifications">
        <SettingsSwitchRow {...mainSwitch} onValueChange={(isOn) => isOn && startFromStored()} />
        {areOn && deliverySwitches.map((row) => <SettingsSwitchRow key={row.name} {...row} />)}
      </SettingsSection>
      {areOn && (
        <>
          <Divider />
          <SettingsSection heading="Device Events Notifications">
            {deviceEventSwitches.map((row) => (
              <SettingsSwitchRow key={row.name} {...row} />
            ))}
          </SettingsSection>
        </>
      )}
    </>
  );
}
