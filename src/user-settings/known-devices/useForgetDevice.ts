import { useCallback, useRef } from "react";
import { withLostAnswer } from "~/services/failure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useDeleteKnowndevicesV1Mutation } from "./knownDevices.slice";

/** The function tells the user how it went, and answers whether the device is forgotten. */
export function useForgetDevice() {
  const [forget] = useDeleteKnowndevicesV1Mutation();
  const { enqueueErrorSnackbar, enqueueSuccessSnackbar } = useSnackbar();
  const underWay = useRef(new Set<string>());

  return useCallback(
    async (knownDeviceId: string) => {
      // The row stands until the service has answered, which would refuse to forget the device twice.
      if (underWay.current.has(knownDeviceId)) return false;
      underWay.current.add(knownDeviceId);
      const { error } = await forget({ ids: [knownDeviceId] });
      underWay.current.delete(knownDeviceId);
      if (error) enqueueErrorSnackbar(withLostAnswer("Device couldn't be deleted, please try again later", error));
      else enqueueSuccessSnackbar("Device successfully deleted");
      return !error;
    },
    [forget, enqueueErrorSnackbar, enqueueSuccessSnackbar],
  );
}
