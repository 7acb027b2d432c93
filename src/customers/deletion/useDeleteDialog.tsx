import Dialog from "@mui/material/Dialog";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";
import { useOwnClose } from "~/ui/dialogs/useOwnClose";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { DeletionPreparation } from "./DeletionPreparation";
import { DeletionTarget } from "./DeletionTarget";
import { deletionSubject, type LeaveTo } from "./deletionRules";
import { DeleteCustomerLocationDialog } from "./older/DeleteCustomerLocationDialog";
import { useDeletionFacts } from "./useDeletionFacts";

type DeletionKey = "deleteCustomer" | "deleteLocation";

type Deletion = {
  customerId: string;
  locationId?: string;
  /** The newer dialog deletes the last location as its customer. The older ones always do. */
  takesCustomerAlong?: boolean;
  /** The page is the list of the customer's locations, on which the older dialogs stay while several are left. */
  listsLocations?: boolean;
  /** The page is the customer list, which the older dialogs never leave. */
  listsCustomers?: boolean;
};

/** The deletion dialog of the current generation, which reads what is to go when it opens. Draw it outside the page's form. */
export function useDeleteDialog(key: DeletionKey, deletion: Deletion) {
  const { customerId, locationId, takesCustomerAlong } = deletion;
  const [isNewDeleteModal] = useSplitTreatment(FeatureFlag.newDeleteModal);
  const { dialog, openDialog, closeDialog } = useDialogState();
  const { leaveTo } = useLeaveScreen();
  const [isOpen] = dialog;
  const isCustomer = key === "deleteCustomer";

  const deleteDialog = isNewDeleteModal ? (
    <DialogHost
      dialog={dialog}
      closeDialog={closeDialog}
      selectedRows={[isCustomer ? customerId : locationId]}
      customerId={customerId}
      takesCustomerAlong={takesCustomerAlong}
      leaveTo={leaveTo}
    />
  ) : (
    isOpen && <OlderDeletion {...deletion} isCustomer={isCustomer} closeDialog={closeDialog} leaveTo={leaveTo} />
  );
  return { openDeleteDialog: () => openDialog([true, key]), deleteDialog };
}

type OlderProps = Deletion & { isCustomer: boolean; closeDialog: () => void; leaveTo: LeaveTo };

function OlderDeletion({ customerId, locationId, listsLocations, listsCustomers, isCustomer, closeDialog, leaveTo }: OlderProps) {
  const { facts, isLoading } = useDeletionFacts(customerId, locationId);
  const onClose = useOwnClose(closeDialog);

  if (!facts) {
    return (
      <Dialog open fullWidth onClose={onClose}>
        <DeletionPreparation type={isCustomer ? "customer" : "location"} isLoading={isLoading} onClose={onClose} />
      </Dialog>
    );
  }
  const { deviceCount, licenseType } = facts.location ?? facts.customer;
  const deletion = { customerId, locationId, locationCount: facts.locationCount, shouldDeleteCustomer: isCustomer };
  return (
    <DeleteCustomerLocationDialog
      {...deletion}
      isOpen
      onClose={onClose}
      leaveTo={leaveTo}
      target={<DeletionTarget type={deletionSubject(deletion).type} {...facts} />}
      shouldRedirect={!listsCustomers && (!listsLocations || facts.locationCount <= 2)}
      deviceCount={deviceCount}
      hasProDevices={licenseType === "pro"}
    />
  );
}
