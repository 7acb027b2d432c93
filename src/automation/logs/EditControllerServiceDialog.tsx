/*
 * Edits the log level and status of one service in a dialog, the way the compact layout does it.
 * Both controls change a local draft, while `row` stays as it was when the dialog opened. On Save,
 * `useSaveService` compares the draft with `row` and sends only what differs, so an untouched
 * dialog sends nothing. While a request for this row is under way the form rests and the Save
 * button shows its progress; the dialog closes when the save has ended.
 */
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import FormControlLabel from "@mui/material/FormControlLabel";
import MenuItem from "@mui/material/MenuItem";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useParams } from "react-router";
import { DialogButton } from "~/ui/dialogs/DialogButton";
import { Resting } from "~/ui/form/Resting";
import { type ControllerServiceRow, isSwitchable, logLevelsOf, statusOf } from "./controllerServices";
import { useSaveService } from "./useServiceEditing";

/**
 * Ties the dialog to its title, which gives it an accessible name such as "Edit director".
 */
const TITLE_ID = "controller-logs_edit-modal_title";
const LEVEL_LABEL_ID = "controller-service-logs_loglevel_label";

type Props = { params: ControllerServiceRow; open: boolean; handleClose(): void };

/** Its draft is taken when it mounts. */
export function EditControllerServiceDialog({ params: row, open, handleClose }: Props) {
  const { deviceId = "" } = useParams();
  const { save, isSaving } = useSaveService(deviceId);
  // `useState` reads the row only on the first render, so a later change of `params` would not
  // reach the draft. Another row needs a new mount.
  const [logLevel, setLogLevel] = useState(row.logLevel);
  const [status, setStatus] = useState(row.status);

  // Whether the switch is drawn depends on `row.status`, the stored value, and not on the draft. A
  // service with "none" gets no switch, and its status goes back to `save` unchanged.
  return (
    <Dialog id="controller-logs_edit-modal" aria-labelledby={TITLE_ID} fullWidth open={open} onClose={handleClose}>
      <Resting isResting={isSaving(row.id)}>
        <DialogTitle id={TITLE_ID}>Edit {row.name}</DialogTitle>
        <DialogContent>
          <Stack sx={{ alignItems: "flex-start", gap: 2, pt: 1 }}>
            <ServiceLogLevelSelect rowId={row.id} logLevel={logLevel} onLogLevelChange={setLogLevel} />
            {isSwitchable(row.status) && (
              <ServiceStatusSwitch isStatusEnabled={status === "enabled"} onStatusChange={(isEnabled) => setStatus(statusOf(isEnabled))} />
            )}
          </Stack>
        </DialogContent>
      </Resting>
      <DialogActions>
        <DialogButton variant="text" onClick={handleClose}>
          Close
        </DialogButton>
        <DialogButton variant="contained" loading={isSaving(row.id)} onClick={() => save(row, { logLevel, status }).then(handleClose)}>
          Save
        </DialogButton>
      </DialogActions>
    </Dialog>
  );
}

type LevelProps = { rowId: string; logLevel: string; onLogLevelChange(logLevel: string): void };

/**
 * An empty level means that it cannot be changed, hence the disabled field. `logLevelsOf` adds a
 * current level that its table lacks, so the field's value always has a matching item: for
 * "zigbee" at "trace" the list is default, debug, info, warn, error, trace. The row's id will do
 * as the service name, since `toServiceRows` sets both to the same string.
 */
function ServiceLogLevelSelect({ rowId, logLevel, onLogLevelChange }: LevelProps) {
  return (
    <TextField
      select
      fullWidth
      id="controller-service-logs_loglevel_select"
      label="Log Level"
      disabled={!logLevel}
      value={logLevel}
      onChange={({ target }) => onLogLevelChange(target.value)}
      slotProps={{ inputLabel: { id: LEVEL_LABEL_ID }, select: { labelId: LEVEL_LABEL_ID } }}
    >
      {logLevelsOf(rowId, logLevel).map((level) => (
        <MenuItem key={level} value={level}>
          {level}
        </MenuItem>
      ))}
    </TextField>
  );
}

/**
 * Deals in booleans only; the dialog translates to and from the "enabled" and "disabled" strings
 * of the draft.
 */
function ServiceStatusSwitch({ isStatusEnabled, onStatusChange }: { isStatusEnabled: boolean; onStatusChange(isEnabled: boolean): void }) {
  return (
    <FormControlLabel
      label="Status"
      labelPlacement="start"
      control={<Switch checked={isStatusEnabled} onChange={(_, isEnabled) => onStatusChange(isEnabled)} />}
      sx={{ ml: 0, gap: 1 }}
    />
  );
}
