/*
 * Carries out a deletion in two steps within one form. The first button only moves on to the
 * confirmation, where the user has to type the required words before deleting is possible.
 * Submitting then runs the removal with the chosen device action, and after success reports it,
 * closes the dialog and leaves for the next path. The caller supplies the target and the rows of
 * what is lost.
 */
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { capitalize } from "@mui/material/utils";
import { type ReactNode, useState } from "react";
import { DeleteItemActions } from "~/ui/dialogs/deletion/DeleteItemActions";
import { DeleteItemBox } from "~/ui/dialogs/deletion/DeleteItemBox";
import { DeleteItemPrompt } from "~/ui/dialogs/deletion/DeleteItemPrompt";
import { FormV2 } from "~/ui/form/FormV2";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { DeviceDispositionField, type DispositionValues } from "./DeleteCustomerLocationsMessage";
import { type DeletionType, deletionQuestion, type LeaveTo } from "./deletionRules";
import { useDeletion } from "./useDeletion";

type Props = {
  type: DeletionType;
  id: string;
  /**
   * Left out it counts as 0, which hides the device question.
   */
  deviceCount?: number;
  nextPath: string;
  closeDialog: () => void;
  leaveTo: LeaveTo;
  target: ReactNode;
  /** The rows of what goes with the item. */
  children: ReactNode;
};

/** The course that the registry's two deletion dialogs share. */
export function DeleteItemForm({ type, id, deviceCount = 0, nextPath, closeDialog, leaveTo, target, children }: Props) {
  const { remove, isDeleting } = useDeletion(type, id);
  const { enqueueSuccessSnackbar } = useSnackbar();
  // Goes from false to true only; the first step returns when the form is mounted anew.
  const [isConfirmedStep, setIsConfirmedStep] = useState(false);
  // Set by the prompt, which reports whether the typed words match.
  const [areWordsTyped, setAreWordsTyped] = useState(false);
  const canDelete = areWordsTyped && !isDeleting;

  async function submit({ deviceAction }: DispositionValues) {
    // Checked again here because a form can also be submitted by the Enter key, before the words
    // are typed or while a removal is running. If remove yields a falsy result, the dialog stays
    // open and no success is reported.
    if (!canDelete || !(await remove(deviceAction))) return;
    enqueueSuccessSnackbar("Successfully Deleted");
    closeDialog();
    leaveTo(nextPath);
  }

  const title = `Delete ${capitalize(type)}`;
  // Box, prompt and actions must get the same id; a type of "location" gives "locationList".
  const dialogId = `${type}List`;

  // With display contents the form element adds no box of its own, so title, content and actions
  // are laid out as if they stood directly in the dialog. The default "delete" is what remove
  // receives when the device question is hidden or left untouched.
  return (
    <FormV2<DispositionValues> defaultValues={{ deviceAction: "delete" }} onSuccess={submit} style={{ display: "contents" }}>
      <DialogTitle>{title}</DialogTitle>
      <DialogContent>
        {target}
        <DeviceDispositionField type={type} deviceCount={deviceCount} />
        <DeleteItemBox dialogId={dialogId} itemName={type} itemCount={1}>
          {children}
        </DeleteItemBox>
        <DeleteItemPrompt
          dialogId={dialogId}
          itemName={type}
          itemCount={1}
          confirmedMessage={deletionQuestion(type)}
          isConfirmedStep={isConfirmedStep}
          setCanDelete={setAreWordsTyped}
        />
      </DialogContent>
      <DeleteItemActions
        dialogId={dialogId}
        submitButtonName={isConfirmedStep ? title : "Yes, Continue"}
        isConfirmedStep={isConfirmedStep}
        canDelete={canDelete}
        isDeleting={isDeleting}
        handleDelete={() => setIsConfirmedStep(true)}
        closeDialog={closeDialog}
      />
    </FormV2>
  );
}
