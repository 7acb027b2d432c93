/*
 * Asks whether a customer may be deleted, in two stages. The dialog reads the facts afresh by
 * customer id and shows the preparation view until they exist; the form then lets automation
 * projects be dealt with before it asks the question itself. The form stands apart from the
 * reading because the location dialog renders it too, with facts of its own.
 */
import { RoutePath } from "~/services/session/RoutePath";
import type { Customer } from "~/services/slices/Customer";
import type { RegistryDialogProps } from "~/ui/dialogs/registry/DialogKey";
import { DeleteItemForm } from "./DeleteItemForm";
import { AfterAutomationProjects, DeletionPreparation } from "./DeletionPreparation";
import { DeletionTarget } from "./DeletionTarget";
import type { LeaveTo } from "./deletionRules";
import { DeleteCustomerTable } from "./deletionTables";
import { useDeletionFacts } from "./useDeletionFacts";

type Exits = { closeDialog: () => void; leaveTo: LeaveTo };

export default function DeleteCustomerDialog({ selectedRows: [customerId], closeDialog, leaveTo }: RegistryDialogProps & Exits) {
  const { facts, isLoading } = useDeletionFacts(customerId);
  // Missing facts mean either a read under way or a failed one; isLoading decides between the
  // waiting message and the error.
  if (!facts) return <DeletionPreparation type="customer" isLoading={isLoading} onClose={closeDialog} />;
  return <DeleteCustomerForm customer={facts.customer} closeDialog={closeDialog} leaveTo={leaveTo} />;
}

export function DeleteCustomerForm({ customer, ...exits }: Exits & { customer: Customer }) {
  return (
    <AfterAutomationProjects type="customer" customerId={customer.customerId} onClose={exits.closeDialog}>
      <DeleteItemForm
        type="customer"
        id={customer.customerId}
        deviceCount={customer.deviceCount}
        nextPath={RoutePath.customers}
        target={<DeletionTarget type="customer" customer={customer} />}
        {...exits}
      >
        <DeleteCustomerTable locations={customer.locations} />
      </DeleteItemForm>
    </AfterAutomationProjects>
  );
}
