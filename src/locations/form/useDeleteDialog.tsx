import { useState } from "react";
import { DeleteCustomerLocationDialog } from "~/customers/deletion/DeleteCustomerLocationDialog";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";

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
export function useDeleteDialog(
  key: "deleteCustomer" | "deleteLocation",
  { customerId, locationId, locationCount, record, shouldRedirect }: Deletion,
) {
  const [isNewDeleteModal] = useSplitTreatment(FeatureFlag.newDeleteModal);
  const { dialog, openDialog, closeDialog } = useDialogState();
  const [isOlderOpen, setIsOlderOpen] = useState(false);

  if (isNewDeleteModal) {
    const selectedRows = [key === "deleteCustomer" ? customerId : locationId];
    return {
      openDeleteDialog: () => openDialog([true, key]),
      deleteDialog: (
        <DialogHost
          // A fresher count can change the key while the dialog is open.
          dialog={dialog[0] ? [true, key] : dialog}
          closeDialog={closeDialog}
          selectedRows={selectedRows}
          customerId={customerId}
          locationCount={locationCount}
        />
      ),
    };
  }
  return {
    openDeleteDialog: () => setIsOlderOpen(true),
    deleteDialog: (
      <DeleteCustomerLocationDialog
        isOpen={isOlderOpen}
        onClose={() => setIsOlderOpen(false)}
        customerId={customerId}
        locationId={locationId}
        locationCount={locationCount}
        shouldDeleteCustomer={!locationId}
        shouldRedirect={shouldRedirect}
        deviceCount={record?.deviceCount ?? 0}
        hasProDevices={record?.licenseType === "pro"}
      />
    ),
  };
}
