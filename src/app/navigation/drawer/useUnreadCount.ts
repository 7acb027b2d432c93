import { useGetUsersNotificationsCountV2Query } from "../unreadCount.slice";

/** 0 before the first answer; a failed poll keeps the last. */
export function useUnreadCount(): number {
  return useGetUsersNotificationsCountV2Query(undefined, { pollingInterval: 60_000 }).data?.unackedNotificationCount ?? 0;
}
