/*
 * Keeps the notifications in a reducer and hands them down in two contexts, one for the list and
 * one for the functions that change it. A component that only adds or dismisses is therefore not
 * rendered again when the list changes.
 */
import { type ReactNode, useMemo, useReducer } from "react";
import { DeviceNotificationsContext } from "./DeviceNotificationsList";
import { deviceNotificationsReducer } from "./deviceNotificationsReducer";
import { type DeviceNotificationActions, DeviceNotificationActionsContext } from "./useDeviceNotifications";

/** Holds the banners of one page; a `DeviceNotificationsList` inside it draws them. */
export function DeviceNotificationsProvider({ children }: { children?: ReactNode }) {
  const [notifications, dispatch] = useReducer(deviceNotificationsReducer, []);
  const actions = useMemo<DeviceNotificationActions>(
    () => ({
      addNotification: (notification) => dispatch({ type: "addNotification", notification }),
      dismissNotification: (id) => dispatch({ type: "dismissNotificationById", id }),
      // The action type "dismissNotification" goes by key, unlike the function of that name.
      dismissNotificationsByKey: (key) => dispatch({ type: "dismissNotification", key }),
    }),
    [],
  );
  return (
    <DeviceNotificationActionsContext value={actions}>
      <DeviceNotificationsContext value={notifications}>{children}</DeviceNotificationsContext>
    </DeviceNotificationActionsContext>
  );
}
