import { useRef, useState } from "react";
import { carriedOut } from "~/services/carriedOut";
import { filterPair } from "~/services/filters";
import { customersApi, useDeleteCustomersV2Mutation } from "~/services/slices/customers.slice";
import { locationsApi, useDeleteLocationsV2Mutation } from "~/services/slices/locations.slice";
import { storedRecord } from "~/services/storedRecord";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { refreshOlderLists } from "../older/pagedLists";
import { confirmationWords, type DeletionType, type DeviceAction } from "./deletionRules";
import { getDeleteErrorMessage } from "./getDeleteErrorMessage";

export async function isGone(type: DeletionType, id: string) {
  const { items } = await (type === "customer"
    ? storedRecord(customersApi.endpoints.getCustomersV2, { filter: filterPair("customerId", id) }).read()
    : storedRecord(locationsApi.endpoints.getLocationsV2, { locationId: id }).read());
  return items.length === 0;
}

/** Deletes the customer or the location with this id. `remove` answers whether it is gone, and has said why if it is not. */
export function useDeletion(type: DeletionType, id: string) {
  const [deleteCustomer] = useDeleteCustomersV2Mutation();
  const [deleteLocation] = useDeleteLocationsV2Mutation();
  const { enqueueErrorSnackbar } = useSnackbar();
  const [isDeleting, setIsDeleting] = useState(false);
  const wasLost = useRef(false);

  /** Without a `deviceAction` the service deletes the devices that are still there. */
  async function remove(deviceAction?: DeviceAction): Promise<boolean> {
    const terms = { confirmDelete: confirmationWords(type), ...(deviceAction && { unclaimDevices: deviceAction === "delete" }) };
    const send = () =>
      type === "customer" ? deleteCustomer({ customerId: id, ...terms }).unwrap() : deleteLocation({ locationId: id, ...terms }).unwrap();
    setIsDeleting(true);
    try {
      await carriedOut(send, () => isGone(type, id), wasLost);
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
