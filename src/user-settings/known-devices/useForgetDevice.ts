import { useCallback, useRef } from "react";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { forgetDevices } from "./knownDevices.slice";

/** The function tells the user how it went, and answers whether the device is forgotten. */
export function useForgetDevice() {
  const { userId } = useUserDetails();
  const { enqueueErrorSnackbar, enqueueSuccessSnackbar } = useSnackbar();
  const underWay = useRef(new Set<string>());

  return useCallback(
    async (knownDeviceId: string) => {
      // The row stands until the service has answered, which would refuse to forget the device twice.
      if (underWay.current.has(knownDeviceId)) return false;
      underWay.current.add(knownDeviceId);
      try {
        await forgetDevices([knownDeviceId], userId);
        enqueueSuccessSnackbar("Device successfully deleted");
        return true;
      } catch {
        enqueueErrorSnackbar("Device couldn't be deleted, please try again later");
        return false;
      } finally {
        underWay.current.delete(knownDeviceId);
      }
    },
    [userId, enqueueErrorSnackbar, enqueueSuccessSnackbar],
  );
}
