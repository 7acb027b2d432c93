import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";

const TITLE_ID = "modal-modal-confirmation-title";
const DESCRIPTION_ID = "modal-modal-confirmation-description";

type Props = { isOpen: boolean; title: ReactNode; description: ReactNode; onConfirm: () => void; onClose: () => void };

/** Stays open on "Confirm": the caller closes it when its work is done. */
export function ConfirmationModal({ isOpen, title, description, onConfirm, onClose }: Props) {
  return (
    <Dialog
      open={isOpen}
      fullWidth
      maxWidth="xs"
      aria-labelledby={TITLE_ID}
      aria-describedby={DESCRIPTION_ID}
      onClose={() => onClose()}
      onClick={(event) => event.stopPropagation()}
    >
      <DialogContent>
        <Typography id={TITLE_ID} variant="h5" component="h2" sx={{ mb: 2 }}>
          {title}
        </Typography>
        <Typography id={DESCRIPTION_ID} component="div">
          {description}
        </Typography>
      </DialogContent>
      <DialogActions>
        <Button variant="text" onClick={() => onClose()}>
          Cancel
        </Button>
        <Button variant="text" onClick={() => onConfirm()}>
          Confirm
        </Button>
      </DialogActions>
    </Dialog>
  );
}
