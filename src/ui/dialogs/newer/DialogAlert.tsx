/*
 * Shows a message that can merely be acknowledged. The button and a dismissal through
 * `DialogWindow` run the same function, so the caller gets the same answer from either.
 */
import DialogActions from "@mui/material/DialogActions";
import DialogBody from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import { DialogButton } from "../DialogButton";
import type { DialogProps } from "../DialogRecord";
import { DialogWindow } from "./DialogWindow";

export function DialogAlert({ dialog }: DialogProps) {
  // `false` means not cancelled: the caller's promise is fulfilled even after Escape.
  const acknowledge = () => dialog.close(false);
  return (
    <DialogWindow dialog={dialog} onDismiss={acknowledge}>
      <DialogBody>
        <DialogContentText id="alert-dialog-description" component="div">
          {dialog.content}
        </DialogContentText>
      </DialogBody>
      <DialogActions>
        <DialogButton id={dialog.closeButtonId} autoFocus onClick={acknowledge}>
          {dialog.closeButtonContent || "OK"}
        </DialogButton>
      </DialogActions>
    </DialogWindow>
  );
}
