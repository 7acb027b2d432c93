/*
 * Asks for confirmation before a user is deleted and keeps the Confirm button disabled until the
 * word DELETE has been typed. Confirming calls the `deleteUser` that was passed in and shows the
 * button as loading until that settles. The dialog doesn't close itself after a deletion; that is
 * up to the passed function, while Cancel closes directly.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import { useId, useState } from "react";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import type { RegistryDialogProps } from "~/ui/dialogs/registry/DialogKey";
import { UpperCaseField } from "~/ui/dialogs/UpperCaseField";

type Props = RegistryDialogProps & {
  selectedUser?: { email: string };
  /** Tells the outcome, and closes the dialog after a success. */
  deleteUser(id: string): Promise<unknown>;
};

/**
 * The deletion goes by the id from `selectedRows`; `selectedUser` merely supplies the address to
 * show.
 */
export default function DeleteUserManageAccessDialog({ selectedRows: [id = ""], selectedUser, closeDialog, deleteUser }: Props) {
  const promptId = useId();
  const [typed, setTyped] = useState("");
  const [isRunning, setIsRunning] = useState(false);
  const isConfirmed = typed === "DELETE";
  // An empty field isn't a mistake, so no error shows before typing starts. "DELET" does count as
  // one, and the message goes away with the last letter.
  const isMistyped = typed !== "" && !isConfirmed;
  const idOf = (part: string) => `settings_user_access_management_deleteuser_${part}_${id}`;

  async function confirm() {
    setIsRunning(true);
    // `allSettled` never rejects, so the loading state is reset even if the deletion throws.
    const [{ status }] = await Promise.allSettled([deleteUser(id)]);
    setIsRunning(false);
    // Fulfilled means that the promise didn't reject, whatever value it gave. The word is then
    // cleared and has to be typed again for a further deletion.
    if (status === "fulfilled") setTyped("");
  }

  return (
    <>
      <DialogTitle>Confirm Delete User</DialogTitle>
      <DialogContent>
        <DialogContentText id={idOf("dialog")}>Are you sure you want to delete this user?</DialogContentText>
        <QuestionTarget lines={[selectedUser?.email]} />
        <DialogContentText id={promptId} sx={{ mb: 2 }}>
          To confirm deletion, type "DELETE" below.
        </DialogContentText>
        <UpperCaseField
          required
          value={typed}
          onChange={setTyped}
          error={isMistyped}
          helperText={isMistyped && "Your input doesn't match DELETE"}
          slotProps={{
            htmlInput: { "aria-labelledby": promptId, autoComplete: "off" },
            formHelperText: { sx: { position: "absolute", top: "100%" } },
          }}
        />
      </DialogContent>
      <DialogActions>
        <Button id={idOf("cancel")} variant="text" size="small" onClick={() => closeDialog()}>
          Cancel
        </Button>
        <Button id={idOf("confirm")} color="error" size="small" disabled={!isConfirmed} loading={isRunning} onClick={confirm}>
          Confirm
        </Button>
      </DialogActions>
    </>
  );
}
