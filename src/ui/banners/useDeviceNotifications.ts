import { createContext, use } from "react";
import type { NewNotification } from "./deviceNotificationsReducer";

export type DeviceNotificationActions = {
  /** An id is shown once in the provider's life, dismissed or not: add a counter to it to show a banner again. */
  addNotification(notification: NewNotification): void;
  dismissNotification(id: string): void;
  dismissNotificationsByKey(key: string): void;
};

export const DeviceNotificationActionsContext = createContext<DeviceNotificationActions>({
  addNotification() {},
  dismissNotification() {},
  dismissNotificationsByKey() {},
});

/** The functions keep their identity. Outside a provider there is no list, and they do nothing. */
export const useDeviceNotifications = () => use(DeviceNotificationActionsContext);
