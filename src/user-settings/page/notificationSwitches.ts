/*
 * Describes the notification switches once for both generations of the settings page, and reads
 * their stored values from a user's preferences. The names in these lists serve as form field
 * names, as keys of the preferences and as keys of what is saved. The order of a list is the order
 * on the page. A hook beside them asks for push registration while notifications are on.
 */
import { useEffect } from "react";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import type { NotificationSwitches, UserPreferences } from "~/services/slices/user.slice";

export type NotificationSwitch = { name: keyof NotificationSwitches; id: string; title: string; description: string };

export const mainSwitch: NotificationSwitch = {
  name: "notificationsEnabled",
  id: "qa_user_settings_enable_notifications_toggle",
  title: "Enable Notifications",
  description:
    "When enabled, notifications will be displayed in the notifications panel. To receive push notifications via email or on your device, please select the appropriate option below.",
};

/**
 * These and the device event switches depend on the main switch: both pages show them only while
 * it is on.
 */
export const deliverySwitches: NotificationSwitch[] = [
  {
    name: "inAppEnabled",
    id: "qa_user_settings_receive_notifications_in_velmora_app_toggle",
    title: "Receive Notifications in Velmora App",
    description: "When enabled, you will receive notifications directly within the Velmora app, keeping you informed about device events.",
  },
  {
    name: "emailEnabled",
    id: "qa_user_settings_receive_notifications_via_email_toggle",
    title: "Receive Notifications via Email",
    description:
      "When enabled, notifications will be sent to your registered email address, keeping you informed on device events when you are not using the Velmora app.",
  },
];

export const deviceEventSwitches: NotificationSwitch[] = [
  {
    name: "deviceOnline",
    id: "qa_user_settings_receive_connected_device_events_toggle",
    title: "Receive Connected Device Events",
    description: "When enabled, notifications will be sent when devices are re-connected and are reachable by Velmora.",
  },
  {
    name: "deviceOffline",
    id: "qa_user_settings_receive_disconnected_device_events_toggle",
    title: "Receive Disconnected Device Events",
    description: "When enabled, notifications will be sent when devices are disconnected and are not reachable by Velmora.",
  },
  {
    name: "deviceDegraded",
    id: "qa_user_settings_receive_limited_device_events_toggle",
    title: "Receive Limited Device Events",
    description: "For Velmora Pro locations only. Notifications will be sent when a device passes one status check and fails another.",
  },
];

/**
 * Picks the six switches out of the preferences, so a whole user object can be passed without its
 * other fields getting into a save. A value that is missing counts as off: { emailEnabled: true }
 * gives true for emailEnabled and false for the other five.
 */
export function storedSwitches(preferences: UserPreferences): NotificationSwitches {
  const switches = [mainSwitch, ...deliverySwitches, ...deviceEventSwitches];
  // The cast is needed because fromEntries forgets the key names. It also means that the compiler
  // won't notice a switch that is missing from the lists.
  return Object.fromEntries(switches.map(({ name }) => [name, Boolean(preferences[name])])) as NotificationSwitches;
}

/** Registers this phone for pushes each time notifications are found or switched on. */
export function usePushRegistration(areNotificationsOn: boolean) {
  const { activatePushNotifications } = useUserDetails();
  // Runs on the first render and again when either dependency changes. Nothing is undone when
  // notifications go off, and the registration isn't awaited.
  useEffect(() => {
    if (areNotificationsOn) void activatePushNotifications();
  }, [areNotificationsOn, activatePushNotifications]);
}
