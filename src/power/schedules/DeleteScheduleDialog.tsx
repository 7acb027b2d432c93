import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogTitle from "@mui/material/DialogTitle";

type Props = { name?: string; isBusy: boolean; onDelete(): void; onClose(): void };

export function DeleteScheduleDialog({ name, isBusy, onDelete, onClose }: Props) {
  return (
    <Dialog open fullWidth onClose={onClose}>
      <DialogTitle sx={{ overflowWrap: "anywhere" }}>{`Are you sure you want to delete ${name ? `"${name}"` : ""} schedule?`}</DialogTitle>
      <DialogActions>
        <Button id="DeleteSchedulePackDialog__cancelBtn" variant="text" onClick={onClose}>
          Cancel
        </Button>
        <Button id="DeleteSchedulePackDialog__submitBtn" color="error" disabled={isBusy} onClick={onDelete}>
          Delete
        </Button>
      </DialogActions>
    </Dialog>
  );
}
