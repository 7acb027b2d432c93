import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import { useState } from "react";
import type { RegistryDialogProps } from "~/ui/dialogs/registry/DialogKey";

type Props = RegistryDialogProps & {
  projects?: string[];
  /** Tells the outcome, and closes the dialog after a success. */
  cancelInvite?(projects: string[], id: string): Promise<unknown>;
};

export default function CancelInviteManageAccessDialog({ selectedRows: [id = ""], projects = [], closeDialog, cancelInvite }: Props) {
  const [isRunning, setIsRunning] = useState(false);
  const idOf = (part: string) => `settings_user_access_management_invitationRemoval_${part}_${id}`;

  async function confirm() {
    setIsRunning(true);
    await Promise.allSettled([cancelInvite?.(projects, id)]);
    setIsRunning(false);
  }

  return (
    <>
      <DialogTitle>Confirm Removal of Invite</DialogTitle>
      <DialogContent>
        <DialogContentText id={idOf("dialog")}>
          Are you sure you want to cancel? Once cancelled, the invite to this user will be invalid.
        </DialogContentText>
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
