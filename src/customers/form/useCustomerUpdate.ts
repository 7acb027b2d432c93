import { filterPair } from "~/services/filters";
import type { Customer } from "~/services/slices/Customer";
import { customersApi, usePutCustomersV2Mutation } from "~/services/slices/customers.slice";
import { storedRecord } from "~/services/storedRecord";
import { withEditedValues } from "~/ui/form/changedValues";
import { refreshOlderLists } from "../older/pagedLists";
import { type CustomerFormValues, toCustomerContact, toCustomerValues } from "./customerValues";

/** As `useLocationUpdate`, for the customer's contact. */
export function useCustomerUpdate(customerId: string) {
  const [updateCustomer] = usePutCustomersV2Mutation();
  return (shown: Customer | undefined, entered: CustomerFormValues) =>
    storedRecord(customersApi.endpoints.getCustomersV2, { filter: filterPair("customerId", customerId) }).change(
      async ({ items: [fresh = shown] }) => {
        const values = withEditedValues(toCustomerValues(fresh), toCustomerValues(shown), entered);
        await updateCustomer({ customerId, ...toCustomerContact(values) }).unwrap();
        refreshOlderLists();
      },
    );
}
