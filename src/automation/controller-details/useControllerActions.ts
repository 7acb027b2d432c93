/*
 * Runs the refresh, check-in and backup orders of the details page and reports how they went in
 * the snackbar. Each request passes through attempt, which marks its action as running and turns a
 * rejection into undefined, so the steps test the answer instead of catching errors. A backup is
 * the longest path: read the availability, make room with the user's consent if the limit is
 * reached, then order it.
 */
import { use, useState } from "react";
import { useSiteZone } from "~/locations/useSiteZone";
import { apiClient } from "~/services/apiClient";
import { actionPath, type WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { SnackbarQueueContext } from "~/ui/snackbar/SnackbarQueueProvider";
import { type BackupAvailability, oldestBackupWarning, readBackupAvailability } from "../backups/controllerBackups.slice";

export type ControllerAction = "refresh" | "checkin" | "backup";

const BACKUP_PATH = "/v1/keystead/backup";

/** The maintenance actions of the details widget, one at a time. */
export function useControllerActions(deviceId: string, widgetData: WidgetDescriptor, onBackedUp: () => void) {
  const { enqueue } = use(SnackbarQueueContext);
  const { open } = useDialog();
  const siteZone = useSiteZone();
  const isStillShown = useIsStillShown();
  const [running, setRunning] = useState<ControllerAction>();

  const params = { deviceId };
  const succeed = () => enqueue({ content: "Success", color: "success" });
  const fail = (content: string) => enqueue({ content, color: "danger" });

  /** Answers nothing for a request that fails. */
  function attempt<Answer>(action: ControllerAction, request: Promise<Answer>) {
    setRunning(action);
    return request.catch(() => undefined).finally(() => setRunning(undefined));
  }

  // The path comes from the widget's descriptor. Without one nothing is sent, and the empty value
  // leads to the same message as a failed request.
  async function order(action: "refresh" | "checkin") {
    const path = actionPath(widgetData, action);
    const answer = path && (await attempt(action, apiClient.get(path, { params })));
    if (!answer) fail("Unexpected Error");
    else if (answer.status === 200) succeed();
  }

  async function makeRoom(storage: BackupAvailability) {
    const question = open({
      variant: "confirm",
      color: "warning",
      titleContent: "Proceed and Delete Oldest Backup?",
      content: oldestBackupWarning(storage, siteZone),
      confirmButtonContent: "Continue",
      closeButtonContent: "Cancel",
    });
    // Declining is no error, so it ends without a message. The caller stops on false in either
    // case.
    if (!(await isConfirmed(question))) return false;
    const answer = await attempt("backup", apiClient.delete(BACKUP_PATH, { data: { deviceId, backupId: storage.oldestManualBackupId } }));
    // A failed request has left undefined here, which is not 200 either, so one test covers a
    // rejection and an unexpected status.
    if (answer?.status !== 200) fail("Unexpected Error Deleting Backup");
    return answer?.status === 200;
  }

  async function backUp() {
    const storage = await attempt("backup", readBackupAvailability(deviceId));
    if (!storage) return fail("Unexpected Error Retrieving Backup Information");
    // Below the limit this line is passed without a question. At the limit the page must still be
    // shown, which is checked first so that the dialog does not open over another page after a
    // slow read. Going on without room having been made would order a backup the storage cannot
    // take.
    if (storage.isAtStorageLimit && !(isStillShown() && (await makeRoom(storage)))) return;

    // This GET takes the backup, so it must stay behind the checks above and be sent once per
    // order.
    const answer = await attempt("backup", apiClient.get(BACKUP_PATH, { params }));
    if (answer?.status !== 200) return fail("Unexpected Error Requesting Backup");
    succeed();
    onBackedUp();
  }

  // The running action is returned so that the page can show progress on its button and disable
  // the others meanwhile.
  return { running, run: (action: ControllerAction) => (action === "backup" ? backUp() : order(action)) };
}
