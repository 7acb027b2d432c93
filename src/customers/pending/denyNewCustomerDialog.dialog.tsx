import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { withLostAnswer } from "~/services/failure";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { DeleteItemActions } from "~/ui/dialogs/deletion/DeleteItemActions";
import { DeleteItemBox } from "~/ui/dialogs/deletion/DeleteItemBox";
import { DeleteItemPrompt } from "~/ui/dialogs/deletion/DeleteItemPrompt";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { fullName } from "./acceptance";
import { type PendingCustomer, useDeletePendingCustomersExternalIdV1Mutation } from "./pendingCustomers.slice";

type Props = { selectedCustomer?: PendingCustomer; closeDialog: () => void };

function useNewDenyNewCustomerDialog({ selectedCustomer, closeDialog }: Props) {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [deny, { isLoading }] = useDeletePendingCustomersExternalIdV1Mutation();
  const [isConfirmedStep, setIsConfirmedStep] = useState(false);
  const [isWordTyped, setCanDelete] = useState(false);
  const customerId = selectedCustomer?.externalId ?? "";
  const canDelete = isWordTyped && !isLoading;

  async function handleDelete() {
    if (!isConfirmedStep) return setIsConfirmedStep(true);
    if (!canDelete || !customerId) return;
    const { error } = await deny({ externalId: customerId });
    if (error) {
      enqueueErrorSnackbar(withLostAnswer("Failed to deny customer. Please try again.", error));
      return;
    }
    closeDialog();
    enqueueSuccessSnackbar("Customer denied successfully.");
  }

  return { customerId, isConfirmedStep, canDelete, setCanDelete, handleDelete };
}

export default function DenyNewCustomerDialog({ selectedCustomer, closeDialog }: Props) {
  const { customerId, isConfirmedStep, canDelete, setCanDelete, handleDelete } = useNewDenyNewCustomerDialog({
    selectedCustomer,
    closeDialog,
  });
  const rowId = `userList-${customerId}`;

  return (
    <>
      <DialogTitle>Deny New Customer</DialogTitle>
      <DialogForm onSubmit={handleDelete}>
        <DialogContent>
          <DeleteItemBox dialogId="deny_new_customer_pending" itemName="location" itemCount={1}>
            <Stack id={rowId} direction={{ xs: "column", sm: "row" }} sx={{ justifyContent: "space-between", columnGap: 2, p: 2 }}>
              <Typography id={`${rowId}-name`} noWrap>
                {fullName(selectedCustomer ?? {})}
              </Typography>
              <Typography id={`${rowId}-applications`} color="textSecondary" sx={{ textAlign: { sm: "right" } }}>
                {selectedCustomer?.locationName}
              </Typography>
            </Stack>
          </DeleteItemBox>
          <DeleteItemPrompt
            dialogId="deny_new_customer_pending_confirmation"
            itemName="customer"
            itemCount={1}
            actionType="deny"
            isConfirmedStep={isConfirmedStep}
            setCanDelete={setCanDelete}
          />
        </DialogContent>
        <DeleteItemActions
          dialogId="deny_new_customer_pending_actions"
          submitButtonName={isConfirmedStep ? "Deny Customer" : "Yes, Continue"}
          isConfirmedStep={isConfirmedStep}
          canDelete={canDelete}
          // Once the words match, the press submits the form.
          handleDelete={() => !canDelete && handleDelete()}
          closeDialog={closeDialog}
        />
      </DialogForm>
    </>
  );
}
