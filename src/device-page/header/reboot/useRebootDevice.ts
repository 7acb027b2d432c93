/*
 * Runs the header's reboot: it asks for confirmation, sends the order and reports the outcome in a
 * snackbar. Lutron devices have an endpoint of their own, and the rest go through `sendReboot`.
 * The hook also says whether to show the action, which takes a device that can be rebooted and
 * isn't virtual.
 */
import { ConnectionState } from "~/services/devices/ConnectionState";
import { type DeviceFacts, DeviceSource } from "~/services/devices/deviceDetails";
import { expectReturnFromReboot } from "~/services/devices/rebootingDevices";
import { withLostAnswer } from "~/services/failure";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useIsOlderHeader } from "../useIsOlderHeader";
import { rebootQuestion, sendLightingReboot, sendReboot } from "./sendReboot";

/** The reboot of the device header. */
export function useRebootDevice(device: DeviceFacts) {
  const { deviceId = "", class: source } = device;
  const { open } = useDialog();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const isOlder = useIsOlderHeader();

  function reboot() {
    if (source === DeviceSource.Lutron) return sendLightingReboot(deviceId);
    // The id is repeated after the record, whose own may be undefined, because `RebootTarget`
    // needs a string.
    if (source !== DeviceSource.Discovered) return sendReboot({ ...device, deviceId });
    // Whatever its platform, a discovered device is reached through the site's agent.
    return sendReboot({ ...device, deviceId, platform: undefined });
  }

  async function handleRebootDevice() {
    // A disconnected device gets neither question nor message, except under the older header,
    // which goes on to ask.
    if (device.connectionState === ConnectionState.Disconnected && !isOlder) return;
    if (!(await isConfirmed(open(rebootQuestion)))) return;
    try {
      await reboot();
      // Reached only after the order was accepted, since a refusal jumps to the catch.
      expectReturnFromReboot(deviceId);
      enqueueSuccessSnackbar("Device reboot signal was sent");
    } catch (failure) {
      enqueueErrorSnackbar(withLostAnswer("Device couldn't be rebooted, please try again.", failure));
    }
  }

  return { showRebootAction: Boolean(device.canReboot) && !device.isVirtualDevice, handleRebootDevice };
}
