/*
 * Asks the user to confirm a change of the safe voltage. The question selects the wording and
 * carries the callback that starts the write. Cancel and the dialog's own close requests go to
 * onClose, while the confirm button closes nothing itself: the parent lowers `open` once the write
 * is under way.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Typography from "@mui/material/Typography";
import type { SafeVoltageQuestion } from "./useSafeVoltageControl";

/**
 * Turning safe voltage off has the same title and text on both kinds of unit. The note depends on
 * resetsOutlets: it is false for the domestic switch, which then gets no second paragraph, and
 * true for the select.
 */
function dialogTexts({ type, resetsOutlets }: SafeVoltageQuestion) {
  if (type === "disabled") {
    return {
      title: "Disable Safe Voltage?",
      text: "Outlets will not disable when input voltage falls outside of safe range.",
      note: resetsOutlets && "Note: All outlets will be reset. It may take up to 30 seconds for all outlets to start turning back on.",
      confirmText: "Confirm",
    };
  }
  // Whatever is not "disabled" ends here. resetsOutlets is not looked at, since the select sets it
  // to true for a "range" question.
  return {
    title: "Change Input Voltage and Reset Outlets?",
    text: "To properly implement the new Input Voltage value, all outlets must be reset. By clicking Confirm and Reset All Outlets below, Input Voltage set-up will be complete and all outlets will automatically reset. If choosing this option, note that it may take up to 30 seconds for all outlets to start turning back on. By clicking Cancel below, Input Voltage set-up will not be complete.",
    note: "Note: Changing the Input Voltage will also reset the Power Performance Notification ranges to their default values in the Configuration tab.",
    confirmText: "Confirm and Reset All Outlets",
  };
}

// It fades slowly enough to take the second click of a double click, which would else press what lies behind it.
const fade = { enter: 225, exit: 500 };

type Props = { open: boolean; question: SafeVoltageQuestion; onClose(): void };

/**
 * `open` is separate from the question so that the texts stay in place while the dialog fades out.
 * The confirm button is disabled as soon as `open` is false, so a second click during the 500 ms
 * fade can't start the write again.
 */
export function SafeVoltageDialog({ open, question, onClose }: Props) {
  const { title, text, note, confirmText } = dialogTexts(question);
  return (
    <Dialog open={open} transitionDuration={fade} onClose={onClose} data-testid="safe-voltage-dialog">
      <DialogTitle>{title}</DialogTitle>
      <DialogContent>
        <Typography>{text}</Typography>
        {note && <Typography sx={{ mt: 3 }}>{note}</Typography>}
      </DialogContent>
      <DialogActions>
        <Button variant="text" onClick={onClose}>
          Cancel
        </Button>
        <Button variant="text" disabled={!open} onClick={question.confirm}>
          {confirmText}
        </Button>
      </DialogActions>
    </Dialog>
  );
}
