/*
 * Orders a snapshot of a controller's logs and holds the question that is asked beforehand. The
 * hook returns a function that does nothing until it is called, so a card can open the modal first
 * and place the order from its confirm handler.
 */
import { READ_ONCE } from "~/services/requestOrder";
import { automationControllersApi } from "~/services/slices/automationControllers.slice";
import { store } from "~/services/store";
import { ConfirmationModal } from "~/ui/cards/ConfirmationModal";
import { useCommand } from "~/ui/writes/useCommand";

const { initiate } = automationControllersApi.endpoints.getKeysteadSnapshotV1;

/** Orders the snapshot and tells how it went, even when its card has gone. Nothing stays subscribed that could order it again. */
export function useLogsSnapshot(deviceId: string, failure: string) {
  const { run } = useCommand();
  return () =>
    run({
      // The query is dispatched by hand because it acts like an order. Without unwrap the promise
      // would resolve even on an error, and the failure could not reach the command as a
      // rejection.
      send: () => store.dispatch(initiate({ deviceId, async: true }, READ_ONCE)).unwrap(),
      success: "Logs snapshot started. A download link will be emailed to the address associated with the logged in user.",
      failure,
    });
}

export function LogsSnapshotModal(props: { isOpen: boolean; onConfirm: () => unknown; onClose: () => void }) {
  return (
    <ConfirmationModal
      {...props}
      title="Download Logs Snapshot?"
      description="Are you sure you want to download a snapshot of all the logs on this controller? Once the snapshot file is available, a download link will be emailed to the address associated with the logged in user."
    />
  );
}
