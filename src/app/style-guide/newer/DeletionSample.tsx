/*
 * Walks through a deletion in two steps inside one form, and closes at the end without deleting
 * anything. The handler given to the actions turns on the confirmed step, which renames the button
 * from Continue to Delete and is passed on to the prompt. The prompt in turn gets setCanDelete,
 * and that flag decides whether submitting closes the dialog.
 */
import Dialog from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { DeleteItemActions } from "~/ui/dialogs/deletion/DeleteItemActions";
import { DeleteItemBox } from "~/ui/dialogs/deletion/DeleteItemBox";
import { DeleteItemPrompt } from "~/ui/dialogs/deletion/DeleteItemPrompt";
import { rows } from "../sampleRecords";

/**
 * The count comes from the same rows that are listed in the box, so the number and the list agree.
 */
const items = { itemName: "device", itemCount: rows.length };

/** A typed confirmation put together from its parts. */
export function DeletionSample({ onClose }: { onClose: () => void }) {
  const [isConfirmedStep, setIsConfirmedStep] = useState(false);
  // Starts as false, so submitting the form does nothing until this has been set. Closing through
  // the dialog itself or the actions doesn't depend on it.
  const [canDelete, setCanDelete] = useState(false);
  return (
    <Dialog open fullWidth onClose={onClose}>
      <DialogTitle>Title</DialogTitle>
      <DialogForm onSubmit={() => canDelete && onClose()}>
        <DialogContent>
          <DeleteItemBox {...items}>
            {rows.map(({ id, name }) => (
              <Typography key={id} sx={{ px: 2, py: 1 }}>
                {name}
              </Typography>
            ))}
          </DeleteItemBox>
          <DeleteItemPrompt {...items} isConfirmedStep={isConfirmedStep} setCanDelete={setCanDelete} />
        </DialogContent>
        <DeleteItemActions
          isConfirmedStep={isConfirmedStep}
          canDelete={canDelete}
          submitButtonName={isConfirmedStep ? "Delete" : "Continue"}
          handleDelete={() => setIsConfirmedStep(true)}
          closeDialog={onClose}
        />
      </DialogForm>
    </Dialog>
  );
}
