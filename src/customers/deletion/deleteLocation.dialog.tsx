/*
 * Asks whether a location may be deleted, after reading the customer's facts and the location's
 * devices. Depending on the fresh location count it may hand over to the customer form, so the
 * caller's wish alone does not decide what is deleted. Otherwise it waits for both reads, clears
 * automation projects out of the way and then shows the question.
 */
import { locationDevicesQuery } from "~/services/devices/useLocationDevices";
import { useGetDevicesV1Query } from "~/services/slices/devices.slice";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import type { RegistryDialogProps } from "~/ui/dialogs/registry/DialogKey";
import { DeleteItemForm } from "./DeleteItemForm";
import { AfterAutomationProjects, DeletionPreparation } from "./DeletionPreparation";
import { DeletionTarget } from "./DeletionTarget";
import { DeleteCustomerForm } from "./deleteCustomer.dialog";
import type { LeaveTo } from "./deletionRules";
import { DeleteLocationTable } from "./deletionTables";
import { getPathAfterLocationDelete } from "./getPathAfterLocationDelete";
import { useDeletionFacts } from "./useDeletionFacts";

type Props = RegistryDialogProps & {
  customerId: string;
  /** The last location is deleted as its customer. Otherwise the customer is left standing. */
  takesCustomerAlong?: boolean;
  leaveTo: LeaveTo;
};

export default function DeleteLocationDialog({ selectedRows: [locationId], customerId, takesCustomerAlong, closeDialog, leaveTo }: Props) {
  const { facts, isLoading } = useDeletionFacts(customerId, locationId);
  // Read before any early return, as hooks must run in the same order on every render, even when
  // the customer form ends up being shown.
  const devices = useGetDevicesV1Query(locationDevicesQuery(locationId), ON_OPENING);
  const devicesProgress = useReadOnOpening(devices);

  // The count comes from the facts just read. If a second location has appeared, it is 2 and the
  // location alone is asked about. This branch comes before the check on devices because the
  // customer form does not use them.
  if (takesCustomerAlong && facts?.locationCount === 1) {
    return <DeleteCustomerForm customer={facts.customer} closeDialog={closeDialog} leaveTo={leaveTo} />;
  }
  // Both reads must have succeeded. While one is still waiting the message stays, even if the
  // other has failed already.
  if (!facts || devicesProgress !== "answered") {
    return <DeletionPreparation type="location" isLoading={isLoading || devicesProgress === "waiting"} onClose={closeDialog} />;
  }
  // The device count prefers the location's own figure and falls back to the number of devices
  // read. A count of 0 is kept, since ?? skips just null and undefined.
  return (
    <AfterAutomationProjects type="location" customerId={customerId} locationId={locationId} onClose={closeDialog}>
      <DeleteItemForm
        type="location"
        id={locationId}
        deviceCount={facts.location?.deviceCount ?? devices.currentData?.items.length}
        nextPath={getPathAfterLocationDelete(facts.locationCount, customerId)}
        closeDialog={closeDialog}
        leaveTo={leaveTo}
        target={<DeletionTarget type="location" {...facts} />}
      >
        <DeleteLocationTable devices={devices.currentData?.items ?? []} locationId={locationId} />
      </DeleteItemForm>
    </AfterAutomationProjects>
  );
}
