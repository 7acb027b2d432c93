/*
 * Asks for confirmation before routines are deleted, and reports the answer through `onClose` or
 * `onConfirm`. It deletes nothing itself and keeps no state, so the parent decides when it is
 * open.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { listNames } from "~/services/format/listNames";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";

type Props = {
  open: boolean;
  /** Where the page behind shows others too. */
  names?: string[];
  onClose(): void;
  /**
   * Confirming doesn't call `onClose`; the parent has to set `open` to false itself.
   */
  onConfirm(): void;
};

/**
 * Without `names` the title speaks of one routine and no names are listed. One name also gives the
 * singular, two give "Delete Routines".
 */
export function DeleteRoutineDialog({ open, names, onClose, onConfirm }: Props) {
  // A closed dialog is not rendered at all, so it vanishes at once, without a closing transition.
  if (!open) return null;
  return (
    <Dialog open id="delete_routine_dialog" maxWidth="sm" aria-describedby="alert-dialog-description" onClose={onClose}>
      <DialogTitle>{(names?.length ?? 1) === 1 ? "Delete Routine" : "Delete Routines"}</DialogTitle>
      <DialogContent id="alert-dialog-description">
        Deleting routines will delete any related settings. A new version of the routine can be downloaded from the Routine Gallery.
        {names && <QuestionTarget lines={[listNames(names, names.length)]} />}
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
