/*
 * Gathers what decides the entries of a dealer's navigation: rights, the reports condition and the
 * unread count. The count is polled and cached under one key, so the flyout and the icon bar can
 * take turns without a new request each time.
 */
import { useQuery } from "@tanstack/react-query";
import { apiClient } from "~/services/apiClient";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { useDealerMappings } from "~/services/slices/dealerMappings.slice";
import type { NotificationCount } from "../unreadCount.slice";

/**
 * Serves as polling interval and as freshness, so a menu mounted within a minute of the last
 * answer reuses it.
 */
const COUNT_INTERVAL_MS = 60_000;

/** What a dealer's flyout and icon bar both go by. */
export function useDealerNavigation() {
  const { notificationsEnabled, canViewMapNav, canViewAccountsNav } = useUserDetails();
  const [hasReportsScreen] = useSplitTreatment(FeatureFlag.snowReportsScreen);
  // Fetched anew on each mount, unlike the count. Reports stay hidden while this loads, when it
  // fails and when the list is empty.
  const mappings = useDealerMappings(undefined, { refetchOnMountOrArgChange: true });
  const { data: count = 0 } = useQuery({
    queryKey: ["unreadNotificationsCount"],
    // A reply without a count is taken as 0.
    queryFn: async () => (await apiClient.get<NotificationCount>("/v2/users/notifications/count")).data.unackedNotificationCount ?? 0,
    refetchInterval: COUNT_INTERVAL_MS,
    staleTime: COUNT_INTERVAL_MS,
  });

  return {
    canViewMapNav,
    canViewAccountsNav,
    showsReports: hasReportsScreen && !mappings.isError && Boolean(mappings.data?.items.length),
    unreadCount: notificationsEnabled ? count : 0,
  };
}
