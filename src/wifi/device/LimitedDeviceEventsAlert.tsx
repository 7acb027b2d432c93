/*
 * Warns that limited events will not be received and links to the user settings, but only while
 * useAreNotificationsDisabled reports notifications as off; otherwise it draws nothing.
 */
import { RoutePath } from "~/services/session/RoutePath";
import { useAreNotificationsDisabled } from "~/services/session/useAreNotificationsDisabled";
import { WarningWithLink } from "~/ui/feedback/WarningWithLink";

/** For settings whose effect reaches the user as a "Limited Device Event". */
export function LimitedDeviceEventsAlert() {
  const { areNotificationsDisabled } = useAreNotificationsDisabled();
  if (!areNotificationsDisabled) return null;
  return (
    <WarningWithLink linkText="MODIFY NOTIFICATIONS SETTINGS" to={RoutePath.userSettings.base}>
      Limited Device Events notification are currently turned off. You will not receive notifications.
    </WarningWithLink>
  );
}
