import { useCallback } from "react";
import { useDeleteKnowndevicesV1Mutation } from "~/services/slices/knowndevicesV1.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

/** The function tells the user how it went, and answers whether the device is forgotten. */
export function useForgetDevice() {
  const [deleteDevices] = useDeleteKnowndevicesV1Mutation();
  const { enqueueErrorSnackbar, enqueueSuccessSnackbar } = useSnackbar();
  return useCallback(
    async (knownDeviceId: string) => {
      const { error } = await deleteDevices({ ids: [knownDeviceId] });
      if (error) enqueueErrorSnackbar("Device couldn't be deleted, please try again later");
      else enqueueSuccessSnackbar("Device successfully deleted");
      return !error;
    },
    [deleteDevices, enqueueErrorSnackbar, enqueueSuccessSnackbar],
  );
}
