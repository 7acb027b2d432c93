import DialogActions from "@mui/material/DialogActions";
import { DialogButton } from "../DialogButton";

type Props = {
  isConfirmedStep: boolean;
  canDelete: boolean;
  /** Runs at every press. Once the words match, the press submits a surrounding form as well: delete in only one of the two. */
  handleDelete: () => void;
  closeDialog: () => void;
  submitButtonName: string;
  isDeleting?: boolean;
  dialogId?: string;
};

export function DeleteItemActions({
  isConfirmedStep,
  canDelete,
  handleDelete,
  closeDialog,
  submitButtonName,
  isDeleting = false,
  dialogId = "dialog-id",
}: Props) {
  return (
    <DialogActions>
      <DialogButton id={`${dialogId}-cancelButton`} variant="text" aria-label="Cancel" disabled={isDeleting} onClick={() => closeDialog()}>
        Cancel
      </DialogButton>
      <DialogButton
        id={`${dialogId}-${isConfirmedStep ? "deleteButton" : "continueButton"}`}
        variant="text"
        type={canDelete ? "submit" : "button"}
        aria-label={submitButtonName}
        autoFocus
        loading={isDeleting}
        disabled={isConfirmedStep && !canDelete}
        onClick={() => handleDelete()}
      >
        {submitButtonName}
      </DialogButton>
    </DialogActions>
  );
}
