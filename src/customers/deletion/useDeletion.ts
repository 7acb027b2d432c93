import { useState } from "react";
import { useDeleteCustomersV2Mutation } from "~/services/slices/customers.slice";
import { useDeleteLocationsV2Mutation } from "~/services/slices/locations.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { refreshOlderLists } from "../older/pagedLists";
import { confirmationWords, type DeletionType, type DeviceAction } from "./deletionRules";
import { getDeleteErrorMessage } from "./getDeleteErrorMessage";

/** Deletes the customer or the location with this id. `remove` answers whether it is gone, and has said why if it is not. */
export function useDeletion(type: DeletionType, id: string) {
  const [deleteCustomer] = useDeleteCustomersV2Mutation();
  const [deleteLocation] = useDeleteLocationsV2Mutation();
  const { enqueueErrorSnackbar } = useSnackbar();
  const [isDeleting, setIsDeleting] = useState(false);

  /** Without a `deviceAction` the service deletes the devices that are still there. */
  async function remove(deviceAction?: DeviceAction): Promise<boolean> {
    const terms = { confirmDelete: confirmationWords(type), ...(deviceAction && { unclaimDevices: deviceAction === "delete" }) };
    setIsDeleting(true);
    try {
      if (type === "customer") await deleteCustomer({ customerId: id, ...terms }).unwrap();
      else await deleteLocation({ locationId: id, ...terms }).unwrap();
      refreshOlderLists();
      return true;
    } catch (failure) {
      enqueueErrorSnackbar(getDeleteErrorMessage(failure));
      return false;
    } finally {
      setIsDeleting(false);
    }
  }

  return { remove, isDeleting };
}
