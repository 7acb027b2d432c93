/*
 * Computes the next list of banners. Entries are appended or marked as dismissed but never
 * removed, which keeps their positions steady and lets a dismissed id still block a repeat.
 */
import type { ReactNode } from "react";

export type NewNotification = { id?: string | null; key?: string | null; content: ReactNode };
export type DeviceNotification = { id: string | null; key: string | null; content: ReactNode; isDismissed: boolean };

type Action =
  | { type: "addNotification"; notification: NewNotification }
  | { type: "dismissNotificationById"; id: string }
  | { type: "dismissNotification"; key: string };

/** Answers the same list when nothing changes, so that callers may repeat themselves at every poll. */
export function deviceNotificationsReducer(notifications: DeviceNotification[], action: Action): DeviceNotification[] {
  switch (action.type) {
    case "addNotification": {
      const { id = null, key = null, content } = action.notification;
      // Dismissed entries count too. Without an id there is nothing to compare, and the banner is
      // always added.
      if (id !== null && notifications.some((known) => known.id === id)) return notifications;
      return [...notifications, { id, key, content, isDismissed: false }];
    }
    case "dismissNotificationById":
      return dismissWhere(notifications, ({ id }) => id === action.id);
    case "dismissNotification":
      // Entries without a key hold null, which no string equals, so they are left alone.
      return dismissWhere(notifications, ({ key }) => key === action.key);
  }
}

function dismissWhere(notifications: DeviceNotification[], matches: (notification: DeviceNotification) => boolean) {
  // `map` always builds a new array, so without this check a repeated dismissal would render the
  // list again.
  if (!notifications.some((item) => matches(item) && !item.isDismissed)) return notifications;
  return notifications.map((item) => (matches(item) ? { ...item, isDismissed: true } : item));
}
