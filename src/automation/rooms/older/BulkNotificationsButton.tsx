/*
 * Offers one button that switches notifications for the selected devices. Disabling asks for
 * confirmation first, and so does enabling when the selection holds placeholders, which cannot
 * have notifications. Otherwise the change is sent directly. Both questions lead to the same send
 * function, which works out the direction from the devices it is given.
 */
import NotificationsOffOutlined from "@mui/icons-material/NotificationsOffOutlined";
import NotificationsOutlined from "@mui/icons-material/NotificationsOutlined";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { idsOf } from "~/devices/list/bulk-actions/BulkDeviceAction";
import { areAllMonitored, isPlaceholder } from "~/devices/list/bulk-actions/monitoring";
import { SelectedDevicesList } from "~/devices/list/bulk-actions/SelectedDevicesList";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { useSetDeviceMonitoring } from "~/services/slices/deviceChanges.slice";
import { useCommand } from "~/ui/writes/useCommand";

/** Switches the selected devices' notifications off when all are on, else on. */
export function BulkNotificationsButton({ devices }: { devices: DeviceListItem[] }) {
  const [setMonitoring] = useSetDeviceMonitoring();
  const { run, isBusy } = useCommand();
  // As they were at the press: a poll does not change what the user is confirming.
  const [asked, setAsked] = useState<DeviceListItem[]>();
  // An empty selection reads as enabling, and the button is disabled then.
  const isSwitchingOff = devices.length > 0 && areAllMonitored(devices);
  const label = isSwitchingOff ? "Disable Notifications" : "Enable Notifications";

  // Takes the devices as an argument because they may be the current selection or the ones kept
  // for a question.
  async function send(chosen: DeviceListItem[]) {
    // Worked out from the chosen devices, so it agrees with the question that was shown even if
    // the selection has changed state since.
    const enable = !areAllMonitored(chosen);
    // Placeholders are left out only when enabling. Of three devices with one placeholder, two ids
    // are sent to enable, but all three to disable.
    const ids = idsOf(chosen.filter((device) => !(enable && isPlaceholder(device))));
    // With nothing but placeholders there is nothing to send, and confirming just closes the
    // question.
    if (ids.length) {
      await run({
        send: () => setMonitoring({ ids, enable }).unwrap(),
        success: "Notification status updated.",
        failure: "Something went wrong.",
      });
    }
    // Comes after the run, so the question stays up with its confirming button disabled until
    // then. Without a question it changes nothing.
    setAsked(undefined);
  }

  // Chosen by the kept devices and not by the button's label, so a poll cannot swap one question
  // for the other while it is open.
  const Question = asked && areAllMonitored(asked) ? DisableNotificationsDialog : EnableNotificationsDialog;
  return (
    <>
      <Tooltip title={label} describeChild>
        <span>
          <IconButton
            aria-label={label}
            disabled={!devices.length}
            loading={isBusy}
            onClick={() => (isSwitchingOff || devices.some(isPlaceholder) ? setAsked(devices) : send(devices))}
          >
            {isSwitchingOff ? <NotificationsOffOutlined /> : <NotificationsOutlined />}
          </IconButton>
        </span>
      </Tooltip>
      {asked && <Question devices={asked} isLoading={isBusy} handleConfirm={() => send(asked)} handleClose={() => setAsked(undefined)} />}
    </>
  );
}

/**
 * Both dialogs take the same props, which lets the button render either one through a single
 * variable.
 */
type QuestionProps = { devices: DeviceListItem[]; isLoading: boolean; handleConfirm: () => void; handleClose: () => void };

/**
 * Needs just the number of devices: 1 gives "this device", 3 gives "3 devices".
 */
function DisableNotificationsDialog({ devices: { length }, isLoading, handleConfirm, handleClose }: QuestionProps) {
  return (
    <Dialog open onClose={handleClose}>
      <DialogTitle>Disable Notifications?</DialogTitle>
      <DialogContent>
        <Typography>Are you sure you want to disable notifications for {length === 1 ? "this device" : `${length} devices`}?</Typography>
      </DialogContent>
      <DialogActions>
        <Button variant="text" onClick={handleClose}>
          Cancel
        </Button>
        <Button disabled={isLoading} onClick={handleConfirm}>
          Confirm
        </Button>
      </DialogActions>
    </Dialog>
  );
}

/**
 * Counts and lists the placeholders alone, as these are the devices that will be passed over.
 * Continue still enables the others in the selection.
 */
function EnableNotificationsDialog({ devices, isLoading, handleConfirm, handleClose }: QuestionProps) {
  const unspecified = devices.filter(isPlaceholder);
  // Serves both "device" and "gadget" in the text, which therefore agree with the same count.
  const s = unspecified.length === 1 ? "" : "s";
  return (
    <Dialog open fullWidth onClose={handleClose}>
      <DialogTitle>Enable Notifications</DialogTitle>
      <DialogContent>
        <Typography id="device-list_enable-notifications_description" sx={{ mb: 3 }}>
          We detected you are trying to enable notifications on {unspecified.length} unspecified device{s}. We cannot turn notifications on
          these. If you still want to receive relevant information, please visit the device details page and rename the gadget{s}.
        </Typography>
        <SelectedDevicesList devices={unspecified} />
      </DialogContent>
      <DialogActions>
        <Button id="device-list_enable-notifications_cancel-button" variant="text" onClick={handleClose}>
          Cancel
        </Button>
        <Button id="device-list_enable-notifications__continue-button" autoFocus disabled={isLoading} onClick={handleConfirm}>
          Continue
        </Button>
      </DialogActions>
    </Dialog>
  );
}
