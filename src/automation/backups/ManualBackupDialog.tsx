/*
 * Lets the user choose what a manual backup holds and starts it for the location in the route. The
 * choices live in one options object that begins with everything included and is sent as it stands
 * next to the locationId. While the request runs, the checkboxes and Cancel are disabled and the
 * dialog can't be dismissed; afterwards it closes itself.
 */
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import FormControlLabel from "@mui/material/FormControlLabel";
import FormGroup from "@mui/material/FormGroup";
import { useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { failureText } from "~/services/failure";
import { DialogButton } from "~/ui/dialogs/DialogButton";
import { Checkbox } from "~/ui/form/Checkbox";
import { useCommand } from "~/ui/writes/useCommand";
import { type BackupOptions, backupContents, PROJECT_DATA_LABEL } from "./backupSchedule";
import { usePostKeysteadProjectbackupsV1Mutation } from "./projectBackups.slice";

/**
 * The keys are the ones the request takes. hasDrivers has no row in backupContents and so no
 * checkbox that could change it: it stays true, in step with the fixed "Project Data" box.
 */
const EVERYTHING: BackupOptions = {
  hasDrivers: true,
  hasPersonalInfo: true,
  hasMediainfo: true,
  hasAnnouncements: true,
  hasWallpaper: true,
  hasCoverArt: true,
  hasScreensaver: true,
};

type Props = { backupOpenModal: boolean; setBackupOpenModal(isOpen: boolean): void };

/** It stays mounted while closed, and so opens with the last choices. */
export function ManualBackupDialog({ backupOpenModal, setBackupOpenModal }: Props) {
  const { locationId } = useLocationIds();
  const [options, setOptions] = useState(EVERYTHING);
  const [postBackup] = usePostKeysteadProjectbackupsV1Mutation();
  const { run, isBusy } = useCommand();
  const close = () => setBackupOpenModal(false);

  // The dialog closes once the command has ended, whatever the outcome, so a refused backup is
  // told by the message alone. The choices are not reset here, and a second try starts from them.
  async function start() {
    await run({
      send: () => postBackup({ locationId, ...options }).unwrap(),
      success: "Manual Backup initiated.",
      failure: (failure) => failureText(failure, "Could not initiate backup."),
    });
    close();
  }

  // Without an onClose handler, Escape and a click on the backdrop do nothing while the request is
  // under way.
  return (
    <Dialog open={backupOpenModal} onClose={isBusy ? undefined : close}>
      <DialogTitle>Manual Backup</DialogTitle>
      <DialogContent>
        <DialogContentText>
          This will create a backup of the current state of the project. What would you like to include in your backups?
        </DialogContentText>
        <FormGroup sx={{ mt: 2, gap: { xs: 1, sm: 0 } }}>
          <FormControlLabel disabled control={<Checkbox checked />} label={PROJECT_DATA_LABEL} />
          {backupContents.map(({ option, label }) => (
            <FormControlLabel
              key={option}
              label={label}
              disabled={isBusy}
              control={<Checkbox checked={options[option]} onChange={(_, isChecked) => setOptions({ ...options, [option]: isChecked })} />}
            />
          ))}
        </FormGroup>
      </DialogContent>
      <DialogActions>
        <DialogButton variant="text" disabled={isBusy} onClick={close}>
          Cancel
        </DialogButton>
        <DialogButton autoFocus variant="contained" loading={isBusy} onClick={start}>
          Start Backup
        </DialogButton>
      </DialogActions>
    </Dialog>
  );
}
