/*
 * Asks what shall become of a device's existing backup before a new one takes its place: overwrite
 * it, or turn it into a template first. Both ways go through one write hook, and while that is
 * busy a spinner replaces the whole question, so no second choice can be made meanwhile. The
 * dialog closes once a write reports success, or on Cancel.
 */
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Typography from "@mui/material/Typography";
import { DialogButton } from "~/ui/dialogs/DialogButton";
import type { RegistryDialogProps } from "~/ui/dialogs/registry/DialogKey";
import type { BackupRecord } from "./backups.slice";
import { type NewBackup, useBackupWrites } from "./useBackupWrites";

type Props = RegistryDialogProps & {
  newBackup: NewBackup;
  lastBackup: BackupRecord;
  /**
   * When false it bars the conversion alone; overwriting and cancelling remain possible.
   */
  canKeepLastBackup: boolean;
  setHasBackupError(hasFailed: boolean): void;
};

export default function BackupConfirmationDialog({ newBackup, lastBackup, canKeepLastBackup, setHasBackupError, closeDialog }: Props) {
  const { isBusy, create, convertAndCreate } = useBackupWrites(newBackup, setHasBackupError);
  // A write that resolves to `false` leaves the dialog open, so that the user isn't sent away
  // without a new backup.
  const closeIf = (isMade: boolean) => isMade && closeDialog();

  // A missing or blank old name is left out of the sentence: notes of two spaces trim to an empty
  // text, and the sentence ends after "existing backup". The conversion needs the old backup's id,
  // while the new backup was already given to the hook.
  return (
    <>
      <DialogTitle>Overwrite or Replace Existing Backup?</DialogTitle>
      {isBusy ? (
        <CircularProgress aria-label="Saving" sx={{ mx: "auto", my: 6 }} />
      ) : (
        <>
          <DialogContent sx={{ display: "grid", gap: 2, overflowWrap: "anywhere" }}>
            <Typography id="alert-dialog-description">
              You can only have one backup per device. If you continue,&nbsp;<strong>{newBackup.notes}</strong>&nbsp;will overwrite the
              existing backup
              {lastBackup.notes?.trim() && (
                <>
                  ,&nbsp;<strong>{lastBackup.notes}</strong>
                </>
              )}
              .
            </Typography>
            <Typography>
              If you want to keep the existing backup for use with other devices, you can convert it into a template before continuing.
            </Typography>
            <Typography variant="h5" component="h3">
              What would you like to do?
            </Typography>
            <Button variant="outlined" disabled={!canKeepLastBackup} onClick={() => convertAndCreate(lastBackup.id).then(closeIf)}>
              Convert Existing and Create New
            </Button>
            <DialogButton autoFocus variant="contained" onClick={() => create().then(closeIf)}>
              Overwrite Existing with New
            </DialogButton>
          </DialogContent>
          <DialogActions>
            <Button variant="text" onClick={() => closeDialog()}>
              Cancel
            </Button>
          </DialogActions>
        </>
      )}
    </>
  );
}
