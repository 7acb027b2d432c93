/*
 * Turns monitoring on or off for the selected devices as one toggle. The direction follows from
 * the devices: if all are monitored the dialog disables, otherwise it enables, and the texts and
 * the request both rest on that same test. The result is reported in a snackbar and the dialog
 * closes.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Typography from "@mui/material/Typography";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { countText } from "~/services/format/pluralize";
import { useSetDeviceMonitoring } from "~/services/slices/deviceChanges.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type BulkDialogProps, idsOf } from "./BulkDeviceAction";
import { areAllMonitored, isPlaceholder } from "./monitoring";
import { SelectedDevicesList } from "./SelectedDevicesList";

const countOf = ({ length }: DeviceListItem[]) => countText(length, "device");

function textsFor(devices: DeviceListItem[]) {
  // A mixed selection does not pass: with two of three devices monitored, the dialog offers to
  // enable.
  if (areAllMonitored(devices)) {
    return { title: "Disable Monitoring", action: "Disable", description: `You will no longer be notified about ${countOf(devices)}.` };
  }
  // Placeholders matter only when enabling. One among three devices gives "This concerns 1 of 3
  // devices."
  const placeholders = devices.filter(isPlaceholder);
  const description = placeholders.length
    ? `Unspecified devices must be named before they can be monitored. This concerns ${placeholders.length} of ${countOf(devices)}.`
    : `You will be notified of connection changes of ${countOf(devices)}.`;
  return { title: "Enable Monitoring", action: "Enable", description };
}

export function MonitorDevicesDialog({ devices, onClose, clearSelection, isBusy, during }: BulkDialogProps) {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [setMonitoring] = useSetDeviceMonitoring();
  const { title, description, action } = textsFor(devices);
  const enable = !areAllMonitored(devices);
  // Only a selection made up entirely of placeholders disables the button; a single named device
  // is enough to go on.
  const hasNothingToSend = enable && devices.every(isPlaceholder);

  async function send() {
    // The failure arrives as a field of the answer, not as an exception, so it has to be checked
    // before success is reported.
    const { error } = await during(setMonitoring({ ids: idsOf(devices), enable }));
    if (error) {
      enqueueErrorSnackbar("Something went wrong.");
    } else {
      enqueueSuccessSnackbar("Notification status updated.");
      clearSelection?.();
    }
    // Closes after a failure too, but the selection is then still there for another attempt.
    onClose();
  }

  return (
    <>
      <DialogTitle>{title}</DialogTitle>
      <DialogContent>
        <Typography id="device-list_monitor_description" sx={{ mb: 3 }}>
          {description}
        </Typography>
        <SelectedDevicesList devices={devices} devicesLeftAlone={hasNothingToSend ? devices : undefined} />
      </DialogContent>
      <DialogActions>
        <Button id="device-list_enable-notifications_cancel-button" variant="text" disabled={isBusy} onClick={onClose}>
          Cancel
        </Button>
        <Button id="device-list_enable-notifications__continue-button" loading={isBusy} disabled={hasNothingToSend} onClick={send}>
          {action}
        </Button>
      </DialogActions>
    </>
  );
}
