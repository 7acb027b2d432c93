/*
 * Gives the device header its two ways to get rid of a device: delete and hide. Deleting either
 * unclaims the device or, for AV units, removes the unit at its controller, which has to be looked
 * up first. Hiding covers one device or the location's inactive ones together. Both report a
 * failure in a snackbar and leave the page only after success.
 */
import { isSolvaneDisplay } from "~/av/displays/displayAuthorization";
import { getCastlineUnit } from "~/av/units/castlineUnit";
import { useDeleteCastlineUnitV1Mutation } from "~/av/units/castlineUnit.slice";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { type DeviceFacts, DeviceSource } from "~/services/devices/deviceDetails";
import { withLostAnswer } from "~/services/failure";
import { placeAddress } from "~/services/session/addresses";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useDeviceMatch } from "../../useDeviceMatch";
import {
  usePostDevicesUnclaimV1Mutation,
  usePostHubForgetdeviceV1Mutation,
  usePostLocationsForgetinactivedevicesV1Mutation,
} from "./deviceRemoval.slice";

const DELETABLE_CLASSES: string[] = [DeviceSource.Velmora, DeviceSource.Lutron, DeviceSource.Proxy];

/** Removes the open device and leaves its page. A discovered device is hidden instead of deleted. Neither rejects. */
export function useDeleteDevice(device: DeviceFacts) {
  const { params, url } = useDeviceMatch();
  const { deviceId, locationId = "" } = params;
  const [unclaim] = usePostDevicesUnclaimV1Mutation();
  const [deleteUnit] = useDeleteCastlineUnitV1Mutation();
  const [hideOne] = usePostHubForgetdeviceV1Mutation();
  const [hideAllInactive] = usePostLocationsForgetinactivedevicesV1Mutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const { goBackOr } = useLeaveScreen();
  // Decides which request `handleHide` sends and which texts it shows, and is returned so that the
  // caller can tell the two cases apart.
  const hidesAll = device.class === DeviceSource.Discovered && device.connectionState === ConnectionState.Disconnected;

  async function deleteAtController() {
    const { id, controllerDeviceId } = await getCastlineUnit(deviceId);
    // A unit id of 0 passes, while an empty or zero controller id counts as unknown. The throw
    // ends in the catch of `handleDelete`, before any delete is sent.
    if (id == null || !controllerDeviceId) throw new Error("The unit's controller is not known.");
    await deleteUnit({ deviceId: String(controllerDeviceId), unitId: Number(id) }).unwrap();
  }

  async function handleDelete() {
    // A missing class becomes "", which isn't in the list, so such a device is left alone without
    // a message.
    if (!DELETABLE_CLASSES.includes(device.class ?? "")) return;
    // A proxy device that counts as a Solvane display is unclaimed like the other classes.
    const isAvUnit = device.class === DeviceSource.Proxy && !isSolvaneDisplay(device);
    try {
      // `unwrap` turns a refusal into a rejection. Without it the mutation would resolve with an
      // `error` field and the page would be left as if the device were gone.
      await (isAvUnit ? deleteAtController() : unclaim({ deviceId }).unwrap());
      goBackOr(placeAddress(params, "devices"), url);
    } catch (failure) {
      enqueueErrorSnackbar(withLostAnswer("The device couldn't be deleted, please try again later.", failure));
    }
  }

  async function handleHide() {
    // Not unwrapped: the mutation resolves with `error`, which is checked below instead of caught.
    const { error } = await (hidesAll ? hideAllInactive({ locationId }) : hideOne({ deviceId }));
    if (error) {
      const text = hidesAll ? "Unable to hide all inactive devices." : "Unable to hide inactive device, please try again.";
      enqueueErrorSnackbar(withLostAnswer(text, error));
      return;
    }
    enqueueSuccessSnackbar(hidesAll ? "All inactive devices have been hidden." : "Inactive device have been hidden.");
    goBackOr(placeAddress(params, "devices"), url);
  }

  return { handleDelete, handleHide, hidesAll };
}
