/*
 * Saves a customer's contact without undoing changes made elsewhere since the form was filled. The
 * stored customer is read first, the user's edits are laid over it, and the result is sent.
 */
import { filterPair } from "~/services/filters";
import { customersApi, usePutCustomersV2Mutation } from "~/services/slices/customers.slice";
import { storedRecord } from "~/services/storedRecord";
import { withEditedValues } from "~/ui/form/changedValues";
import { refreshOlderLists } from "../older/pagedLists";
import { type CustomerFormValues, toCustomerContact, toCustomerValues } from "./customerValues";

/** As `useLocationUpdate`, for the customer's contact. */
export function useCustomerUpdate(customerId: string) {
  const [updateCustomer] = usePutCustomersV2Mutation();
  return (shown: Partial<CustomerFormValues>, entered: CustomerFormValues) =>
    storedRecord(customersApi.endpoints.getCustomersV2, { filter: filterPair("customerId", customerId) }).change(
      async ({ items: [fresh] }) => {
        // If the phone has changed in the service and the user edited only the business name, the
        // new phone and the new name are sent. Without a stored record, the entered values go as
        // they are.
        const values = fresh ? withEditedValues(toCustomerValues(fresh), shown, entered) : entered;
        // A refusal throws here, so the older lists are refreshed only after a successful update.
        await updateCustomer({ customerId, ...toCustomerContact(values) }).unwrap();
        refreshOlderLists();
      },
    );
}
