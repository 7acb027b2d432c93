/*
 * Asks for confirmation before a network is deleted and runs the deletion it was handed. The
 * parent shows or hides it by mounting it, as `open` is fixed to true; the one state kept here is
 * whether the deletion is still running.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { useState } from "react";

/** `onDelete` tells of its own failure. */
export type Deletion = { name: string; onDelete(): Promise<unknown> };

export function DeleteNetworkDialog({ name, onDelete, onClose }: Deletion & { onClose(): void }) {
  const [isDeleting, setIsDeleting] = useState(false);

  async function deleteAndClose() {
    setIsDeleting(true);
    await onDelete();
    // This is reached once `onDelete` resolves, with success or with a failure it has reported.
    // `onDelete` must therefore not reject: that would skip the close.
    onClose();
  }

  return (
    <Dialog open fullWidth maxWidth="xs" onClose={onClose}>
      <DialogTitle>Delete {name}?</DialogTitle>
      <DialogContent>
        Are you sure you want to delete {name}? If you delete this network you will lose all settings and any users of that network will be
        disconnected.
      </DialogContent>
      <DialogActions>
        <Button id="delete-network-cancel-button" variant="text" onClick={onClose}>
          Cancel
        </Button>
        <Button id="delete-network-confirm-button" color="error" loading={isDeleting} onClick={deleteAndClose}>
          Delete
        </Button>
      </DialogActions>
    </Dialog>
  );
}
