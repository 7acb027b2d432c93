/*
 * Asks for confirmation before a schedule is deleted. The dialog has no open state of its own: it
 * is open for as long as the caller renders it, and the caller must remove it after `onClose` or a
 * finished deletion.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogTitle from "@mui/material/DialogTitle";
import { DialogButton } from "~/ui/dialogs/DialogButton";

type Props = { name?: string; isBusy: boolean; onDelete(): void; onClose(): void };

/**
 * `isBusy` blocks the Delete button against a second request, while Cancel stays usable.
 */
export function DeleteScheduleDialog({ name, isBusy, onDelete, onClose }: Props) {
  return (
    <Dialog open fullWidth onClose={onClose}>
      <DialogTitle sx={{ overflowWrap: "anywhere" }}>{`Are you sure you want to delete ${name ? `"${name}"` : ""} schedule?`}</DialogTitle>
      <DialogActions>
        <Button id="DeleteSchedulePackDialog__cancelBtn" variant="text" onClick={onClose}>
          Cancel
        </Button>
        <DialogButton id="DeleteSchedulePackDialog__submitBtn" color="error" autoFocus disabled={isBusy} onClick={onDelete}>
          Delete
        </DialogButton>
      </DialogActions>
    </Dialog>
  );
}
