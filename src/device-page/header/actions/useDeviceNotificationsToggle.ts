/*
 * Decides whether a device shows the notifications bell and carries out the toggle. A press passes
 * up to three gates before the request goes out: no earlier request may be running, the device
 * must have a real name, and switching off must be confirmed. The older header skips the name gate
 * when switching off and reports no outcome.
 */
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { usePutDevicesNotificationsV1Mutation } from "~/services/slices/deviceChanges.slice";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useDeviceMatch } from "../../useDeviceMatch";
import { useIsOlderHeader } from "../useIsOlderHeader";

type Options = Pick<DeviceFacts, "deviceId" | "hasNotificationsEnabled" | "name" | "isVirtualDevice"> & { onEditName: () => void };

export function useDeviceNotificationsToggle({ deviceId = "", hasNotificationsEnabled, name, isVirtualDevice, onEditName }: Options) {
  const { customerId } = useDeviceMatch().params;
  const [setNotifications, { isLoading }] = usePutDevicesNotificationsV1Mutation();
  const { open } = useDialog();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const isOlder = useIsOlderHeader();

  // Resolves to whether the user confirmed, so callers can simply await the answer.
  function ask(titleContent: string, content: string) {
    const buttons = { confirmButtonContent: "Confirm", closeButtonContent: "Cancel" };
    return isConfirmed(open({ variant: "confirm", color: "warning", titleContent, content, ...buttons }));
  }

  async function handleToggleNotifications() {
    // The bell has turned already, so the second half of a double click would ask to switch it back.
    if (isLoading) return;
    // A missing value counts as off, so the first press then switches notifications on.
    const enable = !hasNotificationsEnabled;
    // A notification about "Unspecified" would tell nobody which device it means.
    if (name?.toUpperCase() === "UNSPECIFIED" && (enable || !isOlder)) {
      // Confirming only opens the name field. Either way this press ends without a request, and
      // the user has to toggle again after renaming.
      if (await ask("Rename Device", "Please rename the device to enable notifications.")) onEditName();
      return;
    }
    if (!enable && !(await ask("Disable Notifications?", "Are you sure you want to disable notifications for this device?"))) return;

    // The mutation answers with an error field instead of throwing, hence no try block.
    const { error } = await setNotifications({ deviceId, enable });
    if (isOlder) return;
    if (error) {
      enqueueErrorSnackbar(
        enable ? "Unable to enable device notification, please try again." : "Unable to disable device notification, please try again.",
      );
    } else {
      enqueueSuccessSnackbar(enable ? "Notification is now enabled for device." : "Notification is now disabled for device.");
    }
  }

  // A device in the inventory has no customer in its route and gets no bell.
  return { isShowNotificationsBell: Boolean(customerId) && !isVirtualDevice, handleToggleNotifications };
}
