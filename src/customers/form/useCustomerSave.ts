/*
 * Carries out the form's save and says where to go afterwards. `save` picks creation or update by
 * the id, and both answer the customer's id, which becomes `nextPage`. A failure in either one
 * ends in a single alert, with `nextPage` unset, so the page stays open with what was entered and
 * can be saved again.
 */
import { useRef, useState } from "react";
import type { LocationFormValues } from "~/locations/form/LocationFormValues";
import { toLocationFields } from "~/locations/form/locationValues";
import { useFirstAutoClaim } from "~/locations/form/newLocation";
import { carriedOut } from "~/services/carriedOut";
import { withLostAnswer } from "~/services/failure";
import { customerAddress } from "~/services/session/addresses";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { customersApi, usePostCustomersV2Mutation } from "~/services/slices/customers.slice";
import { storedRecord } from "~/services/storedRecord";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type CustomerFormValues, toCustomerContact } from "./customerValues";
import { useCustomerUpdate } from "./useCustomerUpdate";

export type CustomerPageValues = CustomerFormValues & LocationFormValues;

/**
 * Without an id, creates the customer with its first location, else updates the one whose values are `shown`. `nextPage` is set once
 * it is saved.
 */
export function useCustomerSave(customerId: string | undefined, shown: CustomerFormValues) {
  const { companyId } = useUserDetails();
  const [createCustomer] = usePostCustomersV2Mutation();
  const updateCustomer = useCustomerUpdate(customerId ?? "");
  const sendFirstAutoClaim = useFirstAutoClaim();
  const { open } = useDialog();
  const { enqueueSuccessSnackbar } = useSnackbar();
  const [nextPage, setNextPage] = useState<string>();
  // Has to outlive a single save: a lost answer noted by one attempt tells the next to look for
  // the customer before sending again. A variable inside `create` would be forgotten in between.
  const wasLost = useRef(false);

  async function create(values: CustomerPageValues) {
    const location = { ...toLocationFields(values), timeZoneId: values.timezone };
    const contact = toCustomerContact(values);
    async function find() {
      // Reads from the service, as the customer may have been made by a request whose answer never
      // arrived.
      const { items } = await storedRecord(customersApi.endpoints.getCustomersV2, { search: contact.displayAs }).read();
      // The search may bring up others, so a match needs the same display name and email and
      // exactly one location with the entered name, for example "Ada Lane" with just "Home".
      const made = items.find(({ displayAs, email, locations }) => {
        return displayAs === contact.displayAs && email === contact.email && locations.length === 1 && locations[0].name === location.name;
      });
      return made && { customerId: made.customerId, locationId: made.locations[0].locationId };
    }
    // `unwrap` turns a refused request into a throw, which is what reaches the alert in `save`.
    const send = () => createCustomer({ ...contact, dealerId: companyId, location }).unwrap();
    const created = await carriedOut<{ customerId: string; locationId: string }>(send, find, wasLost);
    if (created?.customerId) enqueueSuccessSnackbar("Customer has been successfully created.");
    // Needs the new location's id and so comes last. In the tests a refused auto-claim shows its
    // own notice and the user still gets to the dashboard.
    await sendFirstAutoClaim(created?.locationId, values);
    return created?.customerId;
  }

  async function update(id: string, values: CustomerFormValues) {
    // `shown` is passed along so that only what the user changed replaces the stored contact.
    await updateCustomer(shown, values);
    enqueueSuccessSnackbar("Customer information has been successfully updated.");
    return id;
  }

  async function save(values: CustomerPageValues) {
    try {
      const savedId = await (customerId ? update(customerId, values) : create(values));
      // Without an id there is no customer page to open, so the list of customers is shown
      // instead.
      setNextPage(savedId ? customerAddress(savedId) : RoutePath.customers);
    } catch (failure) {
      const content = withLostAnswer("Unable to save new customer. Please try again.", failure);
      void open({ variant: "alert", color: "danger", titleContent: "Error", content });
    }
  }

  return { save, nextPage };
}
