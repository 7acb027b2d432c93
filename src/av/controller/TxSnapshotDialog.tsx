/*
 * Shows a snapshot of one transmitter's input, requested from its controller whenever `Snapshot`
 * calls `onFetchSnapshot`. The dialog has no visible title, so the `aria-label` on its paper gives
 * it a name for screen readers.
 */
import Dialog from "@mui/material/Dialog";
import { Snapshot } from "~/cameras/snapshots/Snapshot";
import { DialogCloseActions } from "~/ui/dialogs/DialogCloseActions";
import { getTxPreview } from "./system";

type Props = { controllerId: string; videoEndpointId: number; onClose(): void };

/** What a transmitter takes in just now. Mounted while it is open. */
export function TxSnapshotDialog({ controllerId, videoEndpointId, onClose }: Props) {
  return (
    <Dialog open fullWidth slotProps={{ paper: { "aria-label": "Snapshot" } }} onClose={onClose}>
      <Snapshot base64 fullWidth onFetchSnapshot={() => getTxPreview(controllerId, videoEndpointId)} />
      <DialogCloseActions onClose={onClose} />
    </Dialog>
  );
}
