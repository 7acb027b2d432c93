import { filterPair } from "~/services/filters";
import { RoutePath } from "~/services/session/RoutePath";
import { useGetCustomersV2Query } from "~/services/slices/customersV2.slice";
import type { RegistryDialogProps } from "~/ui/dialogs/registry/DialogKey";
import { DeleteItemForm } from "./DeleteItemForm";
import { DeleteCustomerTable } from "./deletionTables";

export default function DeleteCustomerDialog({ selectedRows: [customerId], closeDialog }: RegistryDialogProps) {
  // Read anew and with every location: the record that the pages share lists only five.
  const { currentData, isFetching, isError } = useGetCustomersV2Query(
    { filter: filterPair("customerId", customerId), loclimit: 0 },
    { refetchOnMountOrArgChange: true },
  );
  const customer = currentData?.items.at(0);

  return (
    <DeleteItemForm
      type="customer"
      id={customerId}
      isFetching={isFetching}
      item={isError ? undefined : customer}
      nextPath={RoutePath.customers}
      closeDialog={closeDialog}
    >
      <DeleteCustomerTable locations={customer?.locations ?? []} />
    </DeleteItemForm>
  );
}
