/*
 * Asks for confirmation before a device is rebooted, then sends the request and closes. Confirming
 * runs `sendReboot` through `useCommand`, which also supplies the button's busy state; cancelling
 * or dismissing only calls `onClose`. The dialog is always rendered open, so the parent shows and
 * hides it by mounting it.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { type RebootTarget, sendReboot } from "~/device-page/header/reboot/sendReboot";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useCommand } from "~/ui/writes/useCommand";

type Props = {
  target: RebootTarget;
  /** Where the page behind shows others too. */
  name?: string;
  title: string;
  text: string;
  cancelLabel: string;
  confirmLabel: string;
  onClose(): void;
};

/** Mounted while it is open; closes when the request has ended. */
export function RebootDialog({ target, name, title, text, cancelLabel, confirmLabel, onClose }: Props) {
  const { run, isBusy } = useCommand();
  const isStillShown = useIsStillShown();

  async function reboot() {
    // The result is not looked at, so the dialog closes after a reported failure too, and the user
    // has to open it again to retry.
    await run({ send: () => sendReboot(target), failure: "Device couldn't be rebooted, please try again." });
    // Cancel stays usable while the request runs, so the dialog may be gone by now and `onClose`
    // must not be called a second time.
    if (isStillShown()) onClose();
  }

  return (
    <Dialog open fullWidth maxWidth="xs" onClose={onClose}>
      <DialogTitle>{title}</DialogTitle>
      <DialogContent>
        {text}
        {name && <QuestionTarget lines={[name]} />}
      </DialogContent>
      <DialogActions>
        <Button variant="text" onClick={onClose}>
          {cancelLabel}
        </Button>
        <Button variant="text" loading={isBusy} onClick={reboot}>
          {confirmLabel}
        </Button>
      </DialogActions>
    </Dialog>
  );
}
