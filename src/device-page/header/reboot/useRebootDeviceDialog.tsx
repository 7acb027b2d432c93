/*
 * Reboots a device from a row of a list. The returned handler asks a question that names the
 * device and its place, sends the order through `sendReboot` and reports the outcome. After
 * success it calls the list's `onRebootDevice` with a delay, by which time the device should have
 * gone down.
 */
import { use } from "react";
import { DeviceListContext } from "~/devices/list/DeviceListContext";
import { LocationContext } from "~/locations/LocationContext";
import { scheduleRefresh } from "~/services/cachePatches";
import { expectReturnFromReboot } from "~/services/devices/rebootingDevices";
import { withLostAnswer } from "~/services/failure";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type RebootTarget, rebootQuestion, sendReboot } from "./sendReboot";

/**
 * Told sooner, the list could still find the device connected.
 */
const GOING_DOWN_MS = 5000;

/** The reboot of a device list's row. Unlike the header's, it also tries a device that is shown as disconnected. */
export function useRebootDeviceDialog() {
  const { onRebootDevice } = use(DeviceListContext);
  const location = use(LocationContext).locationData;
  const { open } = useDialog();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  return async (click: { stopPropagation: () => void } | undefined, target: RebootTarget) => {
    // Must come before the first await: by the time the question is answered, the click would have
    // reached the row and opened it.
    click?.stopPropagation();
    const content = (
      <>
        {rebootQuestion.content}
        <QuestionTarget lines={[target.name || target.macAddress, location?.name, location?.customerName]} />
      </>
    );
    // Only the content is replaced; title, colour and buttons stay those of `rebootQuestion`.
    if (!(await isConfirmed(open({ ...rebootQuestion, content })))) return;
    try {
      await sendReboot(target);
      expectReturnFromReboot(target.deviceId);
      enqueueSuccessSnackbar("Device reboot signal was sent.");
      scheduleRefresh(() => onRebootDevice(target.deviceId), GOING_DOWN_MS);
    } catch (failure) {
      enqueueErrorSnackbar(withLostAnswer("Unable to reboot device, please try again.", failure));
    }
  };
}
