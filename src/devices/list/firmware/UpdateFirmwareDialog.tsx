import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { useQueueFirmwareUpdatesMutation } from "~/services/slices/deviceChanges.slice";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { AlertBanner } from "~/ui/feedback/AlertBanner";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type BulkDialogProps, idsOf } from "../bulk-actions/BulkDeviceAction";
import { BulkRefusal, useAllOrNone } from "../bulk-actions/BulkRefusal";
import { carriedOutForAll } from "../bulk-actions/carriedOutForAll";
import { DeviceCountConfirmation } from "../bulk-actions/DeviceCountConfirmation";
import { OverLimitNote } from "../bulk-actions/SelectedDevicesList";
import { FirmwareUpdateGroups } from "./FirmwareUpdateGroups";
import { hasFirmwareJob } from "./firmwareRules";
import { getFirmwareUpdateGroups } from "./getFirmwareUpdateGroups";

export function UpdateFirmwareDialog({ devices, overLimit, onClose, clearSelection, isBusy, during }: BulkDialogProps) {
  const { enqueueSuccessSnackbar } = useSnackbar();
  const { locationId } = useLocationIds();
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
  const leftOut = isPending ? [] : devices.filter(({ deviceId }) => !idsOf(updated).includes(deviceId));
  const total = updated.length;
  const canUpdate = total > 0 && entry === String(total) && !isBusy;

  const { send, refusal } = useAllOrNone(
    { during },
    (deviceIds) => {
      const send = () => queueUpdates({ deviceIds }).unwrap();
      return carriedOutForAll(locationId, deviceIds, send, (device) => device !== undefined && hasFirmwareJob(device));
    },
    (queued) => {
      enqueueSuccessSnackbar(`Successfully initiated firmware update for ${queued.length} device(s)`);
      clearSelection?.(idsOf(queued));
      onClose();
    },
  );

  return (
    <>
      <DialogTitle>Confirm firmware update</DialogTitle>
      <DialogForm isResting={isBusy} onSubmit={() => canUpdate && send(updated)}>
        <DialogContent>
          <Stack spacing={3}>
            {isPending && <CircularProgress aria-label="Loading" sx={{ alignSelf: "center", my: 10 }} />}
            {leftOut.length > 0 && (
              <AlertBanner
                variant={total ? "warning" : "danger"}
                title="Failed to fetch firmware update information"
                content={total > 0 && `Left out of this update: ${leftOut.map(({ name }) => name).join(", ")}.`}
              />
            )}
            {total > 0 && (
              <>
                <OverLimitNote devices={devices} overLimit={overLimit} />
                <Typography>Are you sure you want to update {total} device(s) with the latest firmware?</Typography>
                <FirmwareUpdateGroups groups={groups} />
                <DeviceCountConfirmation total={total} entry={entry} onChange={setEntry} disabled={isBusy} />
                <BulkRefusal title="Failed to update device firmware" refusal={refusal} canSend={canUpdate} onGoOn={send} />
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
