import { createContext, Fragment, use } from "react";
import type { DeviceNotification } from "./deviceNotificationsReducer";

export const DeviceNotificationsContext = createContext<DeviceNotification[]>([]);

export function DeviceNotificationsList() {
  return use(DeviceNotificationsContext).map(
    // biome-ignore lint/suspicious/noArrayIndexKey: the list only grows, and ids are optional
    ({ content, isDismissed }, index) => !isDismissed && <Fragment key={index}>{content}</Fragment>,
  );
}
