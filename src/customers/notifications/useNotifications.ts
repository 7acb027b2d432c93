/*
 * Loads the notifications, keeps the user's selection and sends its acknowledgement. `acknowledge`
 * turns the ticked rows into event ids or "all", then sends them by one of two routes, depending
 * on the navigation flag. Both routes reject on failure, so a single `try` handles the snackbars
 * and the selection for either.
 */
import { useMemo, useState } from "react";
import { maxListLimit } from "~/services/allPages";
import { apiClient } from "~/services/apiClient";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { queryClient } from "~/services/queryClient";
import { store } from "~/services/store";
import type { GridRowId } from "~/ui/grid/GridColumn";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { acknowledgementOf, toNotificationRows } from "./notification";
import {
  type Acknowledgement,
  markAcknowledged,
  notificationsApi,
  useAcknowledgeUserNotificationsMutation,
  useGetUsersNotificationsV2Query,
} from "./notifications.slice";

/**
 * Shared by the hook's read and by the manual cache update, because RTK Query finds a cached list
 * by its arguments. With differing arguments the update would miss the list on screen.
 */
const QUERY = { sort: "time", notifications_per_reference: "true", limit: maxListLimit } as const;

const ACKNOWLEDGE_PATH = "/v2/users/notifications/acknowledge";
const acknowledgeAllNotifications = () => apiClient.put(ACKNOWLEDGE_PATH, { all: "all" });
const acknowledgeNotifications = ({ items }: { items: string[] }) => apiClient.put(ACKNOWLEDGE_PATH, { items });

/** These calls pass the request cache by, and the older navigation keeps its count in the second cache. */
async function acknowledgeByOlderCalls(acknowledgement: Acknowledgement) {
  // The service is asked first. If it refuses, the await throws and the lines below are skipped,
  // so the cached list stays unread without any undoing.
  await ("items" in acknowledgement ? acknowledgeNotifications(acknowledgement) : acknowledgeAllNotifications());
  store.dispatch(
    notificationsApi.util.updateQueryData("getUsersNotificationsV2", QUERY, (list) => markAcknowledged(list, acknowledgement)),
  );
  queryClient.invalidateQueries({ queryKey: ["unreadNotificationsCount"] });
}

/** The list, the selection and its acknowledgement, for the grid and the older table alike. */
export function useNotifications() {
  const [hasNewerNavigation] = useSplitTreatment(FeatureFlag.leftNavigationChanges);
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const { data, isFetching, isError, refetch } = useGetUsersNotificationsV2Query(QUERY);
  const [acknowledgeUserNotifications] = useAcknowledgeUserNotificationsMutation();
  const [selection, setSelection] = useState<GridRowId[]>([]);
  const [isAcknowledging, setIsAcknowledging] = useState(false);
  const rows = useMemo(() => toNotificationRows(data?.items), [data]);

  async function acknowledge() {
    // Ignores a second press while the first is still under way, which would send the same events
    // twice.
    if (isAcknowledging) return;
    // Fixed before the wait, so the request and the clearing afterwards both refer to the
    // selection at the time of the press.
    const acknowledgement = acknowledgementOf(rows, selection);
    setIsAcknowledging(true);
    try {
      // A mutation's promise resolves even when the request fails; `unwrap` turns that into a
      // rejection, which the `catch` needs.
      await (hasNewerNavigation ? acknowledgeUserNotifications(acknowledgement).unwrap() : acknowledgeByOlderCalls(acknowledgement));
      // Rows that were ticked during the wait stay ticked.
      setSelection((current) => ("all" in acknowledgement ? [] : current.filter((id) => !selection.includes(id))));
      enqueueSuccessSnackbar("Notifications are now acknowledged successfully.");
    } catch {
      // The selection is left as it was, so pressing again repeats the same request.
      enqueueErrorSnackbar("Unable to acknowledge notifications, please try again.");
    } finally {
      setIsAcknowledging(false);
    }
  }

  // Both states require that no data has arrived yet, so a later refetch, even a failing one,
  // leaves the present rows on screen. A reload after a failed first read shows as loading again,
  // not as failed.
  const isLoading = !data && isFetching;
  const hasFailed = !data && !isFetching && isError;
  return { rows, isLoading, hasFailed, reload: refetch, selection, setSelection, acknowledge, isAcknowledging };
}
