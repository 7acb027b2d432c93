import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";

type Props = { open: boolean; count?: number; onClose(): void; onConfirm(): void };

export function DeleteRoutineDialog({ open, count = 1, onClose, onConfirm }: Props) {
  if (!open) return null;
  return (
    <Dialog open id="delete_routine_dialog" maxWidth="sm" aria-describedby="alert-dialog-description" onClose={onClose}>
      <DialogTitle>{count === 1 ? "Delete Routine" : "Delete Routines"}</DialogTitle>
      <DialogContent id="alert-dialog-description">
        Deleting routines will delete any related settings. A new version of the routine can be downloaded from the Routine Gallery.
      </DialogContent>
      <DialogActions>
        <Button id="delete_routine_dialog_cancel" variant="text" onClick={onClose}>
          Cancel
        </Button>
        <Button id="delete_routine_dialog_confirm" color="error" autoFocus onClick={onConfirm}>
          Confirm
        </Button>
      </DialogActions>
    </Dialog>
  );
}
