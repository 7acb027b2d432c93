import { useCallback, useRef } from "react";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useDeleteKnowndevicesV1Mutation } from "./knownDevices.slice";

/** The function tells the user how it went, and answers whether the device is forgotten. */
export function useForgetDevice() {
  const [deleteDevices] = useDeleteKnowndevicesV1Mutation();
  const { enqueueErrorSnackbar, enqueueSuccessSnackbar } = useSnackbar();
  const underWay = useRef(new Set<string>());
  return useCallback(
    async (knownDeviceId: string) => {
      // The row stands until the service has answered, which would refuse to forget the device twice.
      if (underWay.current.has(knownDeviceId)) return false;
      underWay.current.add(knownDeviceId);
      const { error } = await deleteDevices({ ids: [knownDeviceId] });
      underWay.current.delete(knownDeviceId);
      if (error) enqueueErrorSnackbar("Device couldn't be deleted, please try again later");
      else enqueueSuccessSnackbar("Device successfully deleted");
      return !error;
    },
    [deleteDevices, enqueueErrorSnackbar, enqueueSuccessSnackbar],
  );
}
