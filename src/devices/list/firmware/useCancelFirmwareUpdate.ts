/*
 * Gives components a handler that cancels a device's queued firmware update. It first waits for
 * the user's confirmation, then sends the deletion and shows a snackbar for either outcome.
 */
import type { SyntheticEvent } from "react";
import { useDeleteDevicesFirmwareupdateV1Mutation } from "~/services/slices/deviceChanges.slice";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

/** The handler asks, sends and reports by itself, and answers whether the job was cancelled. */
export function useCancelFirmwareUpdate() {
  const { open } = useDialog();
  const [cancel] = useDeleteDevicesFirmwareupdateV1Mutation();
  const { enqueueInfoSnackbar, enqueueErrorSnackbar } = useSnackbar({ autoHideDuration: 3000 });

  return async function cancelFirmwareUpdate(click: SyntheticEvent | undefined, deviceId: string): Promise<boolean> {
    // Keeps the click from the row around the text; a caller without an event passes undefined.
    click?.stopPropagation();
    const question = open({
      variant: "confirm",
      color: "warning",
      titleContent: "Cancel Firmware Update?",
      content: "Are you sure you want to cancel the firmware update?",
      confirmButtonContent: "Confirm",
      closeButtonContent: "Cancel",
    });
    if (!(await isConfirmed(question))) return false;

    // The mutation resolves with an `error` and does not throw, so a refusal ends in the snackbar
    // and a false answer.
    const { error } = await cancel({ deviceId });
    if (error) enqueueErrorSnackbar("Device was not able to cancel the update.");
    else enqueueInfoSnackbar("Update canceled.");
    return !error;
  };
}
