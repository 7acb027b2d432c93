/*
 * Runs the accept dialog: it reads the customers to choose from, keeps which of the two kinds is
 * selected, and sends the confirmed form. `onConfirm` passes the values through `toAcceptance` to
 * the mutation, then awaits the caller's reload, reports the success and closes. A failed request
 * ends before those steps, so the dialog stays open for another try.
 */
import { useState } from "react";
import { maxListLimit } from "~/services/allPages";
import { failureText, withLostAnswer } from "~/services/failure";
import { useGetCustomersV2Query } from "~/services/slices/customers.slice";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { type AcceptFormValues, toAcceptance } from "./acceptance";
import { type PendingCustomer, usePostPendingCustomersV1Mutation } from "./pendingCustomers.slice";

export type AcceptDialogProps = {
  selectedCustomer: PendingCustomer;
  closeDialog: () => void;
  /** For a customer list outside the request cache, which does not hear of the acceptance by itself. */
  refetchCustomers?: () => Promise<unknown>;
};

export function useAcceptNewCustomerDialog({ selectedCustomer, closeDialog, refetchCustomers }: AcceptDialogProps) {
  const [isMobile] = useIsBelowMd();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [isSelectedExistingCustomer, setIsSelectedExistingCustomer] = useState(true);
  const customersRead = useGetCustomersV2Query({ limit: maxListLimit }, ON_OPENING);
  const [accept, { isLoading: isSaving }] = usePostPendingCustomersV1Mutation();
  // A customer without `displayAs` is listed by its `name`. Until there is an answer the result is
  // undefined, which is returned as an empty list.
  const existingCustomers = customersRead.currentData?.items.map(({ name, displayAs = name, customerId }) => ({
    label: displayAs,
    value: customerId,
  }));

  async function onConfirm(values: AcceptFormValues) {
    const { externalId } = selectedCustomer;
    // Without `unwrap` the mutation resolves even when it fails and carries the failure in
    // `error`, so no try block is needed.
    const { error } = await accept(toAcceptance(externalId, values));
    if (error) {
      enqueueErrorSnackbar(withLostAnswer(failureText(error, "Failed to accept new customer. Please try again."), error));
      return;
    }
    // The customer exists by now. Told of a failure, the dealer would accept again and make a second one.
    await refetchCustomers?.().catch(() => {});
    enqueueSuccessSnackbar("Customer accepted successfully");
    closeDialog();
  }

  return {
    isMobile,
    isLoading: customersRead.isLoading,
    isSaving,
    existingCustomers: existingCustomers ?? [],
    customersRead,
    isSelectedExistingCustomer,
    setIsSelectedExistingCustomer,
    onConfirm,
  };
}
