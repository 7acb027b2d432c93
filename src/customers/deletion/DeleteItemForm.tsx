import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { capitalize } from "@mui/material/utils";
import { type ReactNode, useState } from "react";
import { useNavigate } from "react-router";
import { DialogButton } from "~/ui/dialogs/DialogButton";
import { DeleteItemActions } from "~/ui/dialogs/deletion/DeleteItemActions";
import { DeleteItemBox } from "~/ui/dialogs/deletion/DeleteItemBox";
import { DeleteItemPrompt } from "~/ui/dialogs/deletion/DeleteItemPrompt";
import { FormV2 } from "~/ui/form/FormV2";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { DeviceDispositionField, type DispositionValues, PreparingDeletionMessage } from "./DeleteCustomerLocationsMessage";
import { type DeletionType, deletionQuestion } from "./deletionRules";
import { UnreadDevicesAlert } from "./UnreadDevicesAlert";
import { useDeletion } from "./useDeletion";

type Props = {
  type: DeletionType;
  id: string;
  isFetching: boolean;
  /** The customer or location; absent when it could not be read. */
  item: { deviceCount?: number } | undefined;
  nextPath: string;
  closeDialog: () => void;
  /** The rows of what goes with the item. */
  children: ReactNode;
};

/** The course that the registry's two deletion dialogs share. */
export function DeleteItemForm({ type, id, isFetching, item, nextPath, closeDialog, children }: Props) {
  const { remove, isDeleting } = useDeletion(type, id);
  const { enqueueSuccessSnackbar } = useSnackbar();
  const navigate = useNavigate();
  const [isConfirmedStep, setIsConfirmedStep] = useState(false);
  const [areWordsTyped, setAreWordsTyped] = useState(false);
  const canDelete = areWordsTyped && !isDeleting;

  async function submit({ deviceAction }: DispositionValues) {
    if (!canDelete || !(await remove(deviceAction))) return;
    enqueueSuccessSnackbar("Successfully Deleted");
    closeDialog();
    navigate(nextPath, { replace: true });
  }

  const title = `Delete ${capitalize(type)}`;
  const dialogId = `${type}List`;
  // A refused deletion has the item read again, which must not take the typed words away.
  const isReady = isConfirmedStep || (item && !isFetching);

  return (
    <FormV2<DispositionValues> defaultValues={{ deviceAction: "delete" }} onSuccess={submit} style={{ display: "contents" }}>
      <DialogTitle>{title}</DialogTitle>
      {isReady ? (
        <>
          <DialogContent>
            <DeviceDispositionField type={type} deviceCount={item?.deviceCount ?? 0} />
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
        </>
      ) : (
        <>
          <DialogContent>{isFetching ? <PreparingDeletionMessage type={type} /> : <UnreadDevicesAlert type={type} />}</DialogContent>
          <DialogActions>
            <DialogButton autoFocus variant="text" onClick={() => closeDialog()}>
              Cancel
            </DialogButton>
          </DialogActions>
        </>
      )}
    </FormV2>
  );
}
