/*
 * Asks whether an invitation should be withdrawn and names the person and the locations that this
 * affects. The work itself is done by the `cancelInvite` that the opener passes in; this dialog
 * just waits for it and shows that it is running. It does not look at the result, since the opener
 * tells the outcome and closes the dialog.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import { useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import type { RegistryDialogProps } from "~/ui/dialogs/registry/DialogKey";
import { useEndUser, useReachedLocations } from "../customer/reachedLocations";

type Props = RegistryDialogProps & {
  /**
   * Handed on to `cancelInvite` as it is; an empty list stands in if the opener gives none.
   */
  projects?: string[];
  /** Whom the invitation went to. */
  selectedUser?: { email: string };
  /** Where the page behind it lists invitations to several systems. */
  locationName?: string;
  /** Tells the outcome, and closes the dialog after a success. */
  cancelInvite?(projects: string[], id: string): Promise<unknown>;
};

export default function CancelInviteManageAccessDialog(props: Props) {
  const {
    selectedRows: [id = ""],
    projects = [],
    selectedUser,
    locationName,
    closeDialog,
    cancelInvite,
  } = props;
  const { customerId } = useLocationIds();
  // An invitation to the app ends at all of its locations.
  const { reached } = useReachedLocations(customerId, useEndUser(customerId, id));
  // Kept here because `cancelInvite` comes from outside and brings no busy state of its own.
  const [isRunning, setIsRunning] = useState(false);
  const idOf = (part: string) => `settings_user_access_management_invitationRemoval_${part}_${id}`;

  async function confirm() {
    setIsRunning(true);
    // `allSettled` does not reject when the withdrawal does, so the next line is reached and the
    // button becomes usable again. Without a `cancelInvite` the entry is undefined and settles at
    // once.
    await Promise.allSettled([cancelInvite?.(projects, id)]);
    setIsRunning(false);
  }

  // The question lists the address, then the reached locations, then the location name. As long as
  // `reached` is undefined it adds no lines.
  return (
    <>
      <DialogTitle>Confirm Removal of Invite</DialogTitle>
      <DialogContent>
        <DialogContentText id={idOf("dialog")}>
          Are you sure you want to cancel? Once cancelled, the invite to this user will be invalid.
        </DialogContentText>
        <QuestionTarget lines={[selectedUser?.email, ...(reached?.map(({ name }) => name) ?? []), locationName]} />
      </DialogContent>
      <DialogActions>
        <Button id={idOf("cancel")} variant="text" size="small" onClick={() => closeDialog()}>
          Cancel
        </Button>
        <Button id={idOf("confirm")} variant="text" size="small" loading={isRunning} onClick={confirm}>
          Confirm
        </Button>
      </DialogActions>
    </>
  );
}
