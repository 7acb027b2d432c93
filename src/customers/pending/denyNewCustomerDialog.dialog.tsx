/*
 * Asks in two steps before a pending customer request is deleted. The first step's button only
 * moves the dialog on; in the second the prompt reports through `setAreWordsTyped` whether the
 * words match, and that flag goes both to the buttons and to `submit`. From there the delete
 * mutation goes through `run`, which is given the messages for both outcomes, and the dialog
 * closes only after a success.
 */
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { DeleteItemActions } from "~/ui/dialogs/deletion/DeleteItemActions";
import { DeleteItemBox } from "~/ui/dialogs/deletion/DeleteItemBox";
import { DeleteItemPrompt } from "~/ui/dialogs/deletion/DeleteItemPrompt";
import { useCommand } from "~/ui/writes/useCommand";
import { fullName } from "./acceptance";
import { type PendingCustomer, useDeletePendingCustomersExternalIdV1Mutation } from "./pendingCustomers.slice";

type Props = { selectedCustomer?: PendingCustomer; closeDialog: () => void };

export default function DenyNewCustomerDialog({ selectedCustomer, closeDialog }: Props) {
  const [deny] = useDeletePendingCustomersExternalIdV1Mutation();
  const { run } = useCommand();
  // Nothing here sets it back to false, so the second step lasts as long as the component stays
  // mounted.
  const [isConfirmedStep, setIsConfirmedStep] = useState(false);
  const [areWordsTyped, setAreWordsTyped] = useState(false);
  const externalId = selectedCustomer?.externalId ?? "";
  const rowId = `userList-${externalId}`;

  async function submit() {
    // The words are checked in the handler too, so a form submitted early, say with "deny custome"
    // and Enter, sends nothing.
    if (!areWordsTyped) return;
    const isDenied = await run({
      // `unwrap` turns a refused delete into a rejected promise. Without it the mutation would
      // resolve in both cases and `run` could take a failure for a success.
      send: () => deny({ externalId }).unwrap(),
      success: "Customer denied successfully.",
      failure: "Failed to deny customer. Please try again.",
    });
    // After a failure the dialog stays open with its step and typed words, ready for another try.
    if (isDenied) closeDialog();
  }

  return (
    <>
      <DialogTitle>Deny New Customer</DialogTitle>
      <DialogForm onSubmit={submit}>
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
            setCanDelete={setAreWordsTyped}
          />
        </DialogContent>
        <DeleteItemActions
          dialogId="deny_new_customer_pending_actions"
          submitButtonName={isConfirmedStep ? "Deny Customer" : "Yes, Continue"}
          isConfirmedStep={isConfirmedStep}
          canDelete={areWordsTyped}
          handleDelete={() => setIsConfirmedStep(true)}
          closeDialog={closeDialog}
        />
      </DialogForm>
    </>
  );
}
