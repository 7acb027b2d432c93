import { failureText } from "~/services/failure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useDeleteV2AccountsAutomationRegistrationMutation } from "./registration.slice";

/** `unregisterController` tells the user how it went, and answers whether it succeeded. It needs no location in the route. */
export function useUnregisterController() {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [unregister, { isLoading: isUnregistering }] = useDeleteV2AccountsAutomationRegistrationMutation();

  async function unregisterController(deviceId?: string): Promise<boolean> {
    if (!deviceId) {
      enqueueErrorSnackbar("Device cannot be found in list");
      return false;
    }
    const { error } = await unregister({ deviceId });
    if (error) enqueueErrorSnackbar(failureText(error, "Controller cannot be unregistered"));
    else enqueueSuccessSnackbar("Controller successfully unregistered");
    return !error;
  }

  return { unregisterController, isUnregistering };
}
