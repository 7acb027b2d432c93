/*
 * Asks for a confirmation in one step or, when the request has a `confirmText`, in two: agree to
 * continue, then type the word. Submitting the form runs `confirm`, which moves on, does nothing
 * or closes, depending on the step and the typed text. The ways out end in `dialog.close`, whose
 * first argument tells whether the question was cancelled and whose second carries the checkbox.
 */
import DialogActions from "@mui/material/DialogActions";
import DialogBody from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import FormControlLabel from "@mui/material/FormControlLabel";
import { useState } from "react";
import { Checkbox } from "~/ui/form/Checkbox";
import { DialogButton } from "../DialogButton";
import { DialogForm } from "../DialogForm";
import type { DialogProps } from "../DialogRecord";
import { DialogConfirmVerification } from "./DialogConfirmVerification";
import { DialogWindow } from "./DialogWindow";

export function DialogConfirm({ dialog, isAsync = false }: DialogProps & { isAsync?: boolean }) {
  const { confirmText, confirmButtonContent, extraButtonContent, checkboxContent, checkboxId } = dialog;
  // The request's value is read at mounting alone, so a following request needs a fresh mount to
  // start with its own tick.
  const [checked, setChecked] = useState(Boolean(dialog.isCheckboxChecked));
  const [isVerifying, setIsVerifying] = useState(false);
  const [typed, setTyped] = useState("");
  const isFirstOfTwoSteps = Boolean(confirmText) && !isVerifying;
  // An exact comparison: " RESET" doesn't pass for "RESET". Without a `confirmText` the dialog
  // never gets to verifying, so nothing is blocked.
  const isBlocked = isVerifying && typed !== confirmText;

  const cancel = () => dialog.close(true, { checked });

  function confirm() {
    // The first submission just shows the field. A later one with the wrong word is ignored here
    // as well, not merely by disabling the button.
    if (isFirstOfTwoSteps) setIsVerifying(true);
    else if (!isBlocked) dialog.close(false, { checked });
  }

  function runExtra() {
    // The button can still be pressed while the dialog fades out.
    if (!dialog.isOpen) return;
    // Closed first, or a dialog that the operation opens would be the one cancelled. The caller hears of it only afterwards.
    cancel();
    // Without an operation the extra button simply cancels.
    dialog.extraButtonOnClick?.();
  }

  // An empty label counts as none. With a word to type the title then serves as the label, for
  // example "Reset Device"; without one it is "Confirm".
  const finalLabel = confirmButtonContent || (confirmText ? dialog.titleContent : undefined) || "Confirm";

  return (
    <DialogWindow dialog={dialog} onDismiss={cancel}>
      <DialogForm onSubmit={confirm}>
        <DialogBody>
          <DialogContentText id="alert-dialog-description" component="div">
            {dialog.content}
          </DialogContentText>
          {checkboxContent && !isFirstOfTwoSteps && (
            <FormControlLabel
              label={checkboxContent}
              sx={{ mt: 2 }}
              control={
                <Checkbox
                  id={checkboxId || "DialogConfirm-Checkbox"}
                  name={checkboxId || "verify"}
                  checked={checked}
                  onChange={(event) => setChecked(event.target.checked)}
                />
              }
            />
          )}
          {confirmText && isVerifying && (
            <DialogConfirmVerification confirmText={confirmText} reason={dialog.reason} typed={typed} onType={setTyped} isAsync={isAsync} />
          )}
        </DialogBody>
        <DialogActions sx={{ flexWrap: "wrap" }}>
          <DialogButton id={dialog.closeButtonId} variant="text" onClick={cancel}>
            {dialog.closeButtonContent || "Close"}
          </DialogButton>
          <DialogButton id={dialog.confirmButtonId} type="submit" variant="text" autoFocus={!extraButtonContent} disabled={isBlocked}>
            {isFirstOfTwoSteps ? "Yes, Continue" : finalLabel}
          </DialogButton>
          {extraButtonContent && (
            <DialogButton id={dialog.extraButtonId} variant="text" autoFocus onClick={runExtra}>
              {extraButtonContent}
            </DialogButton>
          )}
        </DialogActions>
      </DialogForm>
    </DialogWindow>
  );
}
