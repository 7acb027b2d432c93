import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";

/** The foot of a dialog that only shows something. */
export function DialogCloseActions({ onClose }: { onClose: () => void }) {
  return (
    <DialogActions>
      <Button variant="text" onClick={onClose}>
        Close
      </Button>
    </DialogActions>
  );
}
