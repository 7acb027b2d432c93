/*
 * Asks for the word DELETE before an account is removed, and lists what the person loses with it.
 * The typed text unlocks the red button, which sends the deletion through `useCommand` and waits
 * for its outcome. Success closes the dialog and then tells the opener through `onDeleted`; after
 * a failure the dialog stays, with the word still typed, for another attempt.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import { useState } from "react";
import type { EndUserAppUser } from "~/services/slices/endUsers.slice";
import { UpperCaseField } from "~/ui/dialogs/UpperCaseField";
import { useOwnClose } from "~/ui/dialogs/useOwnClose";
import { useCommand } from "~/ui/writes/useCommand";
import { deleteEndUser } from "../endUserAccess";
import { RevokedAccess } from "./RevokedAccess";

const DIALOG_ID = "delete-end-user";

type Props = { customerId: string; user: EndUserAppUser; onClose(): void; onDeleted?(): void };

/** Mounted while it is open. */
export function DeleteEndUserDialog({ customerId, user, onClose, onDeleted }: Props) {
  const close = useOwnClose(onClose);
  const { run, isBusy } = useCommand();
  const [typed, setTyped] = useState("");
  // Governs the message alone: it is set on leaving the field and cleared on entering it, so
  // nobody is told off while still typing. The button depends on `isConfirmed`.
  const [isMistyped, setIsMistyped] = useState(false);
  // The comparison is exact, so "DELET" or "DELETE " with a trailing blank keeps the button
  // disabled.
  const isConfirmed = typed === "DELETE";

  async function deleteUser() {
    const isDeleted = await run({
      // The account's id is all that is passed: the account ends as a whole, not at one location.
      // `customerId` serves the list of locations above the field.
      send: () => deleteEndUser(user.connectUserId),
      success: "This user has been successfully deleted.",
      failure: "Unable to delete user. Please try again.",
    });
    if (!isDeleted) return;
    close();
    // Comes after this dialog's own closing. The editing dialog passes its own `close` here, as
    // there is no account left to edit.
    onDeleted?.();
  }

  return (
    <Dialog id={DIALOG_ID} open fullWidth maxWidth="sm" aria-labelledby={`${DIALOG_ID}-title`} onClose={() => onClose()}>
      <DialogTitle id={`${DIALOG_ID}-title`}>Delete User</DialogTitle>
      <DialogContent>
        <RevokedAccess dialogId={DIALOG_ID} customerId={customerId} user={user} />
        <DialogContentText id={`${DIALOG_ID}-prompt`} sx={{ mb: 2 }}>
          To delete this user from the following locations, type "DELETE" below.
        </DialogContentText>
        <UpperCaseField
          required
          value={typed}
          onChange={setTyped}
          onFocus={() => setIsMistyped(false)}
          onBlur={() => setIsMistyped(!isConfirmed)}
          error={isMistyped}
          // The blank keeps the line: a message that appears on blur would push Cancel away from under the pointer.
          helperText={isMistyped ? "Your input doesn't match DELETE" : " "}
          slotProps={{ htmlInput: { "aria-labelledby": `${DIALOG_ID}-prompt`, autoComplete: "off" } }}
        />
      </DialogContent>
      <DialogActions>
        <Button variant="text" onClick={() => onClose()}>
          Cancel
        </Button>
        <Button color="error" disabled={!isConfirmed} loading={isBusy} onClick={deleteUser}>
          Delete User
        </Button>
      </DialogActions>
    </Dialog>
  );
}
