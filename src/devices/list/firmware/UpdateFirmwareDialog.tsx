/*
 * Asks for a typed device count before it queues firmware updates for the selected devices. The
 * devices are first read into groups by firmware; those whose group could not be read are left
 * out, and a banner reports it. Only the grouped devices are counted, shown and sent, and the
 * dialog closes once the queueing has succeeded.
 */
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { useQueueFirmwareUpdatesMutation } from "~/services/slices/deviceChanges.slice";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { AlertBanner } from "~/ui/feedback/AlertBanner";
import { useCommand } from "~/ui/writes/useCommand";
import { type BulkDialogProps, idsOf, nameOf, withReason } from "../bulk-actions/BulkDeviceAction";
import { DeviceCountConfirmation } from "../bulk-actions/DeviceCountConfirmation";
import { FirmwareUpdateGroups } from "./FirmwareUpdateGroups";
import { getFirmwareUpdateGroups } from "./getFirmwareUpdateGroups";

export function UpdateFirmwareDialog({ devices, onClose, clearSelection, isBusy, during }: BulkDialogProps) {
  const { run } = useCommand();
  const [queueUpdates] = useQueueFirmwareUpdatesMutation();
  const [entry, setEntry] = useState("");
  const { data: groups = [], isPending } = useQuery({
    queryKey: ["firmwareUpdateGroups", idsOf(devices)],
    queryFn: () => getFirmwareUpdateGroups(devices),
    // Read once for each opening: the count must not change while it is being typed.
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  });

  const updated = groups.flatMap((group) => group.devices);
  // While the read is pending no group exists yet, and without this check every device would count
  // as failed. If 3 of 5 devices come back in groups, the other 2 are listed here and `total` is
  // 3.
  const leftOut = isPending ? [] : devices.filter(({ deviceId }) => !idsOf(updated).includes(deviceId));
  const total = updated.length;
  // The entry is compared as text: for 12 devices "12" passes, but "012" does not. A total of 0
  // blocks the update even if 0 is typed.
  const canUpdate = total > 0 && entry === String(total) && !isBusy;

  async function submit() {
    const queueing = run({
      // `unwrap` turns a refused request into a rejection, so that the refusal reaches `run` as a
      // failure.
      send: () => queueUpdates({ deviceIds: idsOf(updated) }).unwrap(),
      success: `Successfully initiated firmware update for ${total} device(s)`,
      failure: (failure) => withReason("Failed to update device firmware", failure),
    });
    // A falsy answer means the updates were not queued: the selection, the dialog and the typed
    // count then stay, so that the user can try again.
    if (!(await during(queueing))) return;
    clearSelection?.();
    onClose();
  }

  return (
    <>
      <DialogTitle>Confirm firmware update</DialogTitle>
      <DialogForm isResting={isBusy} onSubmit={() => canUpdate && submit()}>
        <DialogContent>
          <Stack spacing={3}>
            {isPending && <CircularProgress aria-label="Loading" sx={{ alignSelf: "center", my: 10 }} />}
            {leftOut.length > 0 && (
              <AlertBanner
                variant={total ? "warning" : "danger"}
                title="Failed to fetch firmware update information"
                content={total > 0 && `Left out of this update: ${leftOut.map(nameOf).join(", ")}.`}
              />
            )}
            {total > 0 && (
              <>
                <Typography>Are you sure you want to update {total} device(s) with the latest firmware?</Typography>
                <FirmwareUpdateGroups groups={groups} />
                <DeviceCountConfirmation total={total} entry={entry} onChange={setEntry} disabled={isBusy} />
              </>
            )}
          </Stack>
        </DialogContent>
        <DialogActions>
          <Button variant="text" disabled={isPending || isBusy} onClick={onClose}>
            CANCEL
          </Button>
          <Button id="device-list_update-firmwares_confirm-button" type="submit" loading={isBusy} disabled={!canUpdate}>
            UPDATE
          </Button>
        </DialogActions>
      </DialogForm>
    </>
  );
}
