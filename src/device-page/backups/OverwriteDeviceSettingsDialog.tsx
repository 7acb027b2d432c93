/*
 * Asks for a typed word before a backup or template is written over a device's settings. The
 * dialog keeps nothing but the typed text; its parent mounts it for each question, so the text
 * starts empty every time.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { DialogConfirmVerification } from "~/ui/dialogs/newer/DialogConfirmVerification";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { isTemplate } from "./backups";
import type { BackupRecord } from "./backups.slice";

/**
 * The typed state must equal this exactly. "OVERWRIT" neither enables the button nor submits.
 */
const WORD = "OVERWRITE";

/**
 * The result of `handleApplyChanges` isn't looked at here, so the parent has to close the dialog
 * and report a failure itself.
 */
type Props = { deviceName?: string; backup: BackupRecord; onClose(): void; handleApplyChanges(): void };

export function OverwriteDeviceSettingsDialog({ deviceName, backup, onClose, handleApplyChanges }: Props) {
  const [typed, setTyped] = useState("");
  // The submit handler checks the word itself and doesn't rely on the disabled button, so pressing
  // Enter too early applies nothing.
  return (
    <Dialog open fullWidth onClose={onClose}>
      <DialogTitle>Overwrite Device Settings</DialogTitle>
      <DialogForm onSubmit={() => typed === WORD && handleApplyChanges()}>
        <DialogContent>
          <Typography>
            Applying this {isTemplate(backup) ? "template" : "backup"} results in overwriting the settings on the device.
          </Typography>
          {/* The page behind lists the backups of other devices too. */}
          <QuestionTarget lines={[deviceName, backup.notes]} />
          <Typography gutterBottom>This change cannot be undone.</Typography>
          <DialogConfirmVerification confirmText={WORD} reason="To continue" typed={typed} onType={setTyped} isAsync={false} />
        </DialogContent>
        <DialogActions>
          <Button id="restore-confirmation-cancel-button" variant="text" onClick={onClose}>
            Cancel
          </Button>
          <Button id="restore-confirmation-confirm-button" type="submit" disabled={typed !== WORD}>
            Apply Changes
          </Button>
        </DialogActions>
      </DialogForm>
    </Dialog>
  );
}
