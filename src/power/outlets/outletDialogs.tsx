/*
 * Asks for confirmation before an outlet is turned off or reset, or before all of them are reset.
 * The three exported dialogs supply only the texts, while OutletDialog draws them and handles the
 * answer. The caller owns `open`: cancelling or dismissing calls onClose alone, and confirming
 * calls onClose first and onConfirm after it.
 */
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import { useId } from "react";
import { flushSync } from "react-dom";
import { DialogButton } from "~/ui/dialogs/DialogButton";
import type { OutletView } from "./outlet";

/** `onClose` is called however the dialog ends. */
type Props = { open: boolean; onClose(): void; onConfirm(): void };
/**
 * Without a `consequence` the second paragraph is left out.
 */
type Texts = { title: string; question: string; consequence?: string; confirmLabel: string };

function OutletDialog({ open, onClose, onConfirm, title, question, consequence, confirmLabel }: Props & Texts) {
  // Ties the question to the dialog, so that a screen reader reads it out when the dialog opens.
  const contentId = useId();

  function confirm() {
    // The second click of a double click finds the dialog fading out.
    if (!open) return;
    // Disabled by its command, the control could not take the focus back.
    flushSync(onClose);
    // The closed state has been rendered by now, so the command may disable the control.
    onConfirm();
  }

  return (
    <Dialog open={open} maxWidth="xs" aria-describedby={contentId} onClose={onClose}>
      <DialogTitle>{title}</DialogTitle>
      <DialogContent id={contentId} sx={{ overflowWrap: "anywhere" }}>
        <DialogContentText>{question}</DialogContentText>
        {consequence && <DialogContentText sx={{ mt: 2 }}>{consequence}</DialogContentText>}
      </DialogContent>
      <DialogActions>
        <DialogButton variant="text" onClick={onClose}>
          Cancel
        </DialogButton>
        <DialogButton autoFocus variant="text" onClick={confirm}>
          {confirmLabel}
        </DialogButton>
      </DialogActions>
    </Dialog>
  );
}

/**
 * Outlet 3 named Pump gives the title "Turn Off Outlet 3?" and a question about "Pump".
 */
export function TurnOffOutletDialog({ outlet, ...props }: Props & { outlet: Pick<OutletView, "number" | "name"> }) {
  return (
    <OutletDialog
      {...props}
      title={`Turn Off Outlet ${outlet.number}?`}
      question={`Are you sure you want to turn off "${outlet.name}"?`}
      confirmLabel="Turn Off"
    />
  );
}

/**
 * Says that the power comes back, which sets a reset apart from turning the outlet off.
 */
export function ResetOutletDialog({ outlet, ...props }: Props & { outlet: Pick<OutletView, "number" | "name"> }) {
  return (
    <OutletDialog
      {...props}
      title={`Reset Outlet ${outlet.number}?`}
      question={`Are you sure you want to reset "${outlet.name}"?`}
      consequence="This will temporarily turn off the outlet and turn it back on."
      confirmLabel="Reset"
    />
  );
}

/**
 * Concerns the whole unit, so it takes no outlet.
 */
export function ResetAllOutletsDialog(props: Props) {
  return (
    <OutletDialog
      {...props}
      title="Reset All Outlets?"
      question="Are you sure you want to reset all outlets?"
      consequence="This will temporarily turn off all outlets and turn them back on."
      confirmLabel="Reset All"
    />
  );
}
