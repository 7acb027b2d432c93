import { useDispatch } from "react-redux";
import { carriedOut } from "~/services/carriedOut";
import { getDeviceDetails } from "~/services/devices/deviceDetails";
import { changedByTransfer, deviceChangesApi, usePostDevicesTransferV1Mutation } from "~/services/slices/deviceChanges.slice";

/** Sends a device to a location or, without one, to the inventory. After a lost answer a second try would start from its new place. */
export function useTransferDevice() {
  const [transfer, { isLoading }] = usePostDevicesTransferV1Mutation();

  const dispatch = useDispatch();

  async function transferDevice(move: { deviceId: string; locationId?: string }): Promise<{ error?: unknown }> {
    try {
      const answer = await carriedOut(
        () => transfer(move).unwrap(),
        async () => ((await getDeviceDetails({ deviceId: move.deviceId })).locationId ?? "") === (move.locationId ?? ""),
      );
      // The request itself has failed, and refreshed nothing.
      if (!answer) dispatch(deviceChangesApi.util.invalidateTags([...changedByTransfer]));
      return {};
    } catch (error) {
      return { error };
    }
  }

  return [transferDevice, { isLoading }] as const;
}
