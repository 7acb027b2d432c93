import { isAutomationControllerType } from "~/automation/controller/controllerRegistration";
import { maxListLimit } from "~/services/allPages";
import { locationDevicesQuery } from "~/services/devices/useLocationDevices";
import { filterPair } from "~/services/filters";
import { automationAccountsApi } from "~/services/slices/automationAccounts.slice";
import { useTransferDevicesMutation } from "~/services/slices/deviceChanges.slice";
import { useGetDevicesV1Query } from "~/services/slices/devices.slice";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { DeletionProps, DeletionType } from "../deletionRules";
import { getDeleteErrorMessage, registeredControllerMessage } from "../getDeleteErrorMessage";

/** The devices that go with the deletion unless they are transferred. `count` is absent when they could not be read. */
export function useAffectedDevices(type: DeletionType, { customerId, locationId, shouldDeleteCustomer }: DeletionProps) {
  const query =
    locationId && !shouldDeleteCustomer
      ? locationDevicesQuery(locationId)
      : { filter: filterPair("customerId", customerId), limit: maxListLimit };
  const read = useGetDevicesV1Query(query, ON_OPENING);
  const progress = useReadOnOpening(read);
  const [readAccount] = automationAccountsApi.useLazyGetAccountsAutomationV2Query();
  const [transferDevices] = useTransferDevicesMutation();
  const { enqueueErrorSnackbar } = useSnackbar();
  const devices = read.currentData?.items ?? [];

  async function hasRegisteredController() {
    const controllers = devices.filter((device) => isAutomationControllerType(device.type));
    for (const site of new Set(controllers.map((controller) => controller.locationId))) {
      if (site && (await readAccount({ locationId: site }).unwrap()).account?.hasRegisteredController) return true;
    }
    return false;
  }

  /** Without a location, to the inventory. Answers whether the devices are out of the way, and has said why if they are not. */
  async function transferTo(destinationId: string | undefined): Promise<boolean> {
    if (devices.length === 0) return true;
    try {
      // The service refuses the deletion for such a controller, but by then the site would have been emptied.
      if (await hasRegisteredController()) {
        enqueueErrorSnackbar(registeredControllerMessage(type));
        return false;
      }
      await transferDevices({ deviceIds: devices.map((device) => device.deviceId), locationId: destinationId }).unwrap();
      return true;
    } catch (failure) {
      enqueueErrorSnackbar(getDeleteErrorMessage(failure));
      return false;
    }
  }

  return { count: progress === "answered" ? devices.length : undefined, isLoading: progress === "waiting", transferTo };
}
