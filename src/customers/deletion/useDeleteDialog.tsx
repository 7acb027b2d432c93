import { useState } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";
import { DeleteCustomerLocationDialog } from "./DeleteCustomerLocationDialog";

type DeletionKey = "deleteCustomer" | "deleteLocation";

type Deletion = {
  customerId: string;
  /** Absent when the whole customer is meant. */
  locationId?: string;
  locationCount?: number;
  /** The customer or location that is to go. */
  record: { deviceCount?: number; licenseType?: string } | undefined;
  /** False keeps the older dialog from leaving the page afterwards. */
  shouldRedirect?: boolean;
};

/** The deletion dialog of the current generation. Draw `deleteDialog` outside the page's form. */
export function useDeleteDialog(latestKey: DeletionKey, deletion: Deletion) {
  const { customerId, locationId, locationCount: latestCount = 0, record, shouldRedirect } = deletion;
  const [isNewDeleteModal] = useSplitTreatment(FeatureFlag.newDeleteModal);
  const { dialog, openDialog, closeDialog } = useDialogState();
  const [isOpen, keyAtOpening] = dialog;
  const [countAtOpening, setCountAtOpening] = useState(0);

  // An open dialog follows a fresher count, but never down: the location that went may be this very one, deleted by a
  // request whose answer was lost, and a second try would then take the customer with the other location.
  const hasShrunk = isOpen && latestCount < countAtOpening;
  const key = hasShrunk ? keyAtOpening : latestKey;
  const locationCount = hasShrunk ? countAtOpening : latestCount;

  function openDeleteDialog() {
    setCountAtOpening(latestCount);
    openDialog([true, latestKey]);
  }

  const deleteDialog = isNewDeleteModal ? (
    <DialogHost
      dialog={isOpen ? [true, key] : dialog}
      closeDialog={closeDialog}
      selectedRows={[key === "deleteCustomer" ? customerId : locationId]}
      customerId={customerId}
      locationCount={locationCount}
    />
  ) : (
    <DeleteCustomerLocationDialog
      isOpen={isOpen}
      onClose={closeDialog}
      customerId={customerId}
      locationId={locationId}
      locationCount={locationCount}
      shouldDeleteCustomer={key === "deleteCustomer" && !locationId}
      shouldRedirect={shouldRedirect}
      deviceCount={record?.deviceCount ?? 0}
      hasProDevices={record?.licenseType === "pro"}
    />
  );
  return { openDeleteDialog, deleteDialog };
}
