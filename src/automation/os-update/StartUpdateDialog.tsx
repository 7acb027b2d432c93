/*
 * Asks for confirmation before an OS update, in one or two steps: first a notice about offline
 * devices, if there are some, then the choice of a project backup. The plan supplies what is
 * shown, and the dialog itself holds just the step and the user's wish for a backup. It sends
 * nothing and does not close itself: the parent gets the choice through onBegin, reports progress
 * through isStarting and unmounts the dialog.
 */
import Alert from "@mui/material/Alert";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import FormControlLabel from "@mui/material/FormControlLabel";
import { useState } from "react";
import { useSiteZone } from "~/locations/useSiteZone";
import { DialogButton } from "~/ui/dialogs/DialogButton";
import { Checkbox } from "~/ui/form/Checkbox";
import { oldestBackupWarning } from "../backups/controllerBackups.slice";
import type { UpdatePlan } from "./updateRules";

type Props = { plan: UpdatePlan; isStarting: boolean; onBegin(includeBackup: boolean): void; onClose(): void };

/** Mounted while it is open, so that each opening begins with the first step. */
export function StartUpdateDialog({ plan, isStarting, onBegin, onClose }: Props) {
  const { numOfflineDevices, backupSupported, backupStorage, primaryBackupMessage } = plan;
  const siteZone = useSiteZone();
  // Read on mounting only, so a plan that changes later does not move the user to another step.
  // With 0 offline devices the dialog starts at the backup, and from there no button leads back.
  const [step, setStep] = useState<"offline" | "backup">(numOfflineDevices ? "offline" : "backup");
  const [wantsBackup, setWantsBackup] = useState(true);
  // Derived and not stored: the wish starts as true, yet an OS without backup support must show an
  // empty checkbox and hand false to onBegin. The storage warning depends on the same value, since
  // without a new backup nothing has to make room.
  const includeBackup = wantsBackup && backupSupported;

  // Once the start is under way, neither Escape nor a click on the backdrop closes the dialog, and
  // Cancel is disabled as well.
  return (
    <Dialog open fullWidth maxWidth="xs" onClose={isStarting ? undefined : onClose}>
      <DialogTitle>Start OS Update?</DialogTitle>
      {step === "offline" ? (
        <DialogContent>
          <DialogContentText gutterBottom>
            {numOfflineDevices === 1 ? "There is 1 offline device." : `There are ${numOfflineDevices} offline devices.`} Offline devices
            will not be updated.
          </DialogContentText>
          <DialogContentText>Are you sure you want to update to {plan.newVersion}?</DialogContentText>
        </DialogContent>
      ) : (
        <DialogContent>
          <FormControlLabel
            disabled={!backupSupported || isStarting}
            control={<Checkbox checked={includeBackup} onChange={(_, isChecked) => setWantsBackup(isChecked)} />}
            label={
              backupSupported ? `Include ${plan.capitalizedProjectName} project backup` : "Project backup not available due to OS version."
            }
          />
          {primaryBackupMessage && <DialogContentText sx={{ mt: 1 }}>{primaryBackupMessage}</DialogContentText>}
          {includeBackup && backupStorage?.isAtStorageLimit && (
            <Alert severity="warning" sx={{ mt: 2 }}>
              {oldestBackupWarning(backupStorage, siteZone)}
            </Alert>
          )}
        </DialogContent>
      )}
      <DialogActions>
        <DialogButton variant="text" disabled={isStarting} onClick={onClose}>
          Cancel
        </DialogButton>
        {step === "offline" ? (
          <DialogButton variant="contained" onClick={() => setStep("backup")}>
            Continue
          </DialogButton>
        ) : (
          <DialogButton variant="contained" loading={isStarting} onClick={() => onBegin(includeBackup)}>
            Begin Updates
          </DialogButton>
        )}
      </DialogActions>
    </Dialog>
  );
}
