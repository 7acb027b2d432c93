/*
 * Asks for confirmation before a port's PoE is turned off or reset. Both exported dialogs fill one
 * shared dialog with their own id, title and text. It is open whenever it is mounted, so the
 * caller must unmount it on `onClose`, and after the work that `onConfirm` starts.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";

type Props = { label: string; isBusy: boolean; onClose(): void; onConfirm(): void };

/**
 * The title and description ids that the ARIA attributes refer to are built from `id`. While busy,
 * the loading state also disables Confirm, which keeps a second press from sending again; Cancel
 * stays usable.
 */
function PoeDialog({ id, title, text, isBusy, onClose, onConfirm }: Props & Record<"id" | "title" | "text", string>) {
  return (
    <Dialog open maxWidth="xs" aria-labelledby={`${id}-title`} aria-describedby={`${id}-description`} onClose={onClose}>
      <DialogTitle id={`${id}-title`}>{title}</DialogTitle>
      <DialogContent>
        <DialogContentText id={`${id}-description`}>{text}</DialogContentText>
      </DialogContent>
      <DialogActions>
        <Button variant="text" onClick={onClose}>
          Cancel
        </Button>
        <Button autoFocus variant="text" loading={isBusy} onClick={onConfirm}>
          Confirm
        </Button>
      </DialogActions>
    </Dialog>
  );
}

export function PoeOffDialog(props: Props) {
  return (
    <PoeDialog
      {...props}
      id="poe-off-dialog"
      title={`Turn Off "${props.label}"?`}
      text="Turning off networking equipment may make remote access unavailable."
    />
  );
}

export function PoeResetDialog(props: Props) {
  return (
    <PoeDialog
      {...props}
      id="poe-reset-dialog"
      title={`Reset PoE "${props.label}"?`}
      text="This will reset the Power over Ethernet for this port."
    />
  );
}
