/*
 * Restores the selected devices from one backup template, in up to two views. The first offers the
 * templates and asks for the number of devices as a confirmation; the second replaces it once a
 * restore has left failures, and repeats the request for those devices alone. Both views go
 * through `restore`, which closes the dialog and clears the selection only when no device has
 * failed.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { BackupRestoreTable } from "~/device-page/backups/BackupRestoreTable";
import { restoreDevices } from "~/device-page/backups/restore.slice";
import { useBackupTemplates } from "~/device-page/backups/useBackupTemplates";
import { useLocationIds } from "~/locations/useLocationIds";
import { listNames } from "~/services/format/listNames";
import { countText } from "~/services/format/pluralize";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { type BulkDialogProps, idsOf, nameOf } from "./BulkDeviceAction";
import { DeviceCountConfirmation } from "./DeviceCountConfirmation";
import { DeviceLines } from "./SelectedDevicesList";

/**
 * A minimum of 0 lets the single column become narrower than its content; a plain 1fr would let a
 * wide table or a long unbroken name stretch it.
 */
const contentLook = { display: "grid", gridTemplateColumns: "minmax(0, 1fr)", gap: 2 };

export function RestoreFromTemplateDialog({ devices, onClose, clearSelection, isBusy: isRestoring, during }: BulkDialogProps) {
  const { locationId } = useLocationIds();
  // The first device alone decides which templates are offered, so its model and firmware stand
  // for the whole selection. With an empty selection both are undefined.
  const { offered, reads } = useBackupTemplates({ locationId, model: devices[0]?.model, firmware: devices[0]?.firmware });
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [backupId, setBackupId] = useState<string>();
  // Kept as typed and compared as text with the device count: for 3 devices "3" enables Apply,
  // while "03" or "3 " does not.
  const [entry, setEntry] = useState("");
  // Undefined until a restore has failed for some device. Once set it is never unset, so the
  // dialog stays on the summary until it closes.
  const [failedIds, setFailedIds] = useState<string[]>();
  // Looked up on each render instead of stored. If the chosen id is not among the offered items,
  // this is undefined and Apply is disabled.
  const backup = offered?.items.find(({ id }) => id === backupId);

  // The first view passes the ids of all selected devices, the summary only the failed ones.
  async function restore(deviceIds: string[]) {
    if (!backupId) return;
    // Resolves to the ids of the devices that were not restored; an empty list means success.
    const failed = await during(restoreDevices({ backupId, deviceIds, locationId }));
    if (failed.length > 0) {
      // Replaces the former list, so repeats narrow down. If b and c of a, b and c fail, the next
      // request takes b and c; if only c fails then, the one after takes c alone.
      setFailedIds(failed);
      enqueueErrorSnackbar("Unable to restore device settings. Please try again.");
      return;
    }
    // Reached only with no failures left, be it at the first attempt or after repeats. A partial
    // failure returns earlier and so keeps the selection.
    clearSelection?.();
    enqueueSuccessSnackbar("Successfully applied settings to device.");
    onClose();
  }

  // Stands after all hooks, since React needs the same hooks to run in the same order on every
  // render.
  if (failedIds) {
    return (
      <>
        <DialogTitle>Restore Summary</DialogTitle>
        <DialogContent sx={contentLook}>
          <Typography>
            {failedIds.length}&nbsp;{failedIds.length > 1 ? "Devices" : "Device"}&nbsp;failed to restore.
          </Typography>
          <LabeledValue title="Backup Name:" value={backup?.notes} variant="nowrap" />
          <DeviceLines
            title="Failed Devices(s)"
            devices={devices.filter(({ deviceId }) => failedIds.includes(deviceId))}
            getTexts={({ name, firmware = "", macAddress = "" }) => [name, firmware, macAddress]}
            sx={{ maxHeight: 240, "& li": { gridTemplateColumns: { sm: "3fr 2fr 10em" } } }}
          />
        </DialogContent>
        <DialogActions>
          <Button id="device-list_restore-summary_cancel-button" variant="text" disabled={isRestoring} onClick={onClose}>
            Cancel
          </Button>
          <Button id="device-list_restore-summary_apply-again-button" loading={isRestoring} onClick={() => restore(failedIds)}>
            Apply Again
          </Button>
        </DialogActions>
      </>
    );
  }

  // Used in the question above the confirmation field, and in the sentence at the top unless
  // exactly one device is selected.
  const counted = countText(devices.length, "device");
  return (
    <>
      <DialogTitle>Restore Configuration?</DialogTitle>
      <DialogContent sx={contentLook}>
        <Typography>
          The selected&nbsp;{devices.length === 1 ? "device" : counted}&nbsp;will be restored from the selected template.
        </Typography>
        {offered ? (
          <Box sx={{ display: "flex", flexDirection: "column", maxHeight: { xs: 350, md: "none" } }}>
            <BackupRestoreTable
              tableId="backupRestoreTableModal"
              defaultFilter="templates"
              hiddenColumns={{ model: false }}
              height={290}
              backups={offered.items}
              selectedId={backup?.id}
              onSelectionChange={setBackupId}
            />
          </Box>
        ) : (
          <WaitOrFailure read={reads} text="The backups could not be read." />
        )}
        {Boolean(offered?.items.length) && (
          <>
            <div>
              <Typography>Are you sure you want to restore&nbsp;{counted}&nbsp;to the selected template?</Typography>
              <QuestionTarget lines={[listNames(devices.map(nameOf), 10)]} />
            </div>
            <DeviceCountConfirmation
              id="device-list_restore-from-template__confirm-textfield"
              total={devices.length}
              entry={entry}
              onChange={setEntry}
            />
          </>
        )}
      </DialogContent>
      <DialogActions>
        <Button id="device-list_restore-from-template_cancel-button" variant="text" disabled={isRestoring} onClick={onClose}>
          Cancel
        </Button>
        <Button
          id="device-list_restore-from-template_apply-button"
          loading={isRestoring}
          disabled={!backup || entry !== String(devices.length)}
          onClick={() => restore(idsOf(devices))}
        >
          Apply
        </Button>
      </DialogActions>
    </>
  );
}
