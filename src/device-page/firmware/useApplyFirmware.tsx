/*
 * Returns the function that runs when the user applies firmware. It takes the offer from the
 * details it is given, waits for the answer to a dialog, posts the job and leaves the screen only
 * if the service accepted it. Declining or a failure keeps the user on the page, where the same
 * button can be used again.
 */
import Box from "@mui/material/Box";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { withLostAnswer } from "~/services/failure";
import { usePostDevicesFirmwareupdateV1Mutation } from "~/services/slices/deviceChanges.slice";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { buildDeviceActionId } from "../header/buildDeviceActionId";
import { useDeviceMatch } from "../useDeviceMatch";
import { type FirmwareDetails, firmwareOffer } from "./firmwareDetails";

/** Asks, queues the job and leaves the page. From then on the device's record tells how far the job is. */
export function useApplyFirmware(deviceId: string) {
  const { open } = useDialog();
  const [queueUpdate] = usePostDevicesFirmwareupdateV1Mutation();
  const { enqueueErrorSnackbar } = useSnackbar();
  const { goBackOr } = useLeaveScreen();
  const { url } = useDeviceMatch();

  return async ({ brand, type }: DeviceFacts, firmware: FirmwareDetails) => {
    // hasUpgrade, and not isApplyFirmware, chooses the wording, the version and the address
    // together. A complete upgrade of the version already installed is therefore worded as an
    // update and takes the upgrade's address.
    const { hasUpgrade, packageUrl } = firmwareOffer(firmware);
    const answer = open({
      variant: "confirm",
      color: "warning",
      titleContent: hasUpgrade ? "Update Firmware?" : "Reapply Firmware?",
      content: (
        <>
          It can take up to 10 minutes for a device to update and reboot. For the best results, Velmora will update one device at a time, in
          the order that you selected them. Once installation is complete, the device will reboot.
          <Box component="span" sx={{ display: "block", mt: 2 }}>
            {hasUpgrade ? "Update firmware to" : "Reapply firmware"}&nbsp;{(hasUpgrade ? firmware.upgrade : firmware.current)?.version}?
          </Box>
        </>
      ),
      confirmButtonContent: "Confirm",
      confirmButtonId: buildDeviceActionId(brand, type, "Confirm"),
      closeButtonContent: "Cancel",
    });
    // Nothing has been sent up to here, so closing the dialog needs no undoing.
    if (!(await isConfirmed(answer))) return;

    // The mutation hands a failure back as a value and does not throw, so it has to be looked at
    // before leaving; otherwise a refused job would look like a queued one.
    const { error } = await queueUpdate({ deviceId, url: packageUrl });
    if (error) {
      const text = hasUpgrade ? "Unable to update firmware. Please try again." : "Unable to reapply firmware. Please try again.";
      return void enqueueErrorSnackbar(withLostAnswer(text, error));
    }
    // Returns to the screen the user came from, or to the device's own page if this one was opened
    // directly.
    goBackOr(url);
  };
}
