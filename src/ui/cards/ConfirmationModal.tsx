/*
 * Asks the user to confirm or cancel and reports the answer through two callbacks, while the
 * caller holds the open state. Cancel, Escape and a click on the backdrop all lead to `onClose`,
 * also while a confirmation is still running.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import Typography from "@mui/material/Typography";
import { type ReactNode, useState } from "react";

const TITLE_ID = "modal-modal-confirmation-title";
const DESCRIPTION_ID = "modal-modal-confirmation-description";

type Props = { isOpen: boolean; title: ReactNode; description: ReactNode; onConfirm: () => unknown; onClose: () => void };

/** Stays open on "Confirm", which is at work until `onConfirm` has settled: the caller closes it when its work is done. */
export function ConfirmationModal({ isOpen, title, description, onConfirm, onClose }: Props) {
  const [isAtWork, setIsAtWork] = useState(false);

  // The loading state also disables the button, so a second click can't start `onConfirm` again
  // while the first call runs.
  async function confirm() {
    setIsAtWork(true);
    try {
      await onConfirm();
    } finally {
      // In `finally`, so that the button becomes usable again after a failure too; the error
      // itself still passes on.
      setIsAtWork(false);
    }
  }

  // React bubbles events from a dialog to the component that renders it, wherever its elements are
  // in the page. Without `stopPropagation` a click in here would also count as one on a clickable
  // row around it.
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
        <Button variant="text" loading={isAtWork} onClick={confirm}>
          Confirm
        </Button>
      </DialogActions>
    </Dialog>
  );
}
