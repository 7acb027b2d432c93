/*
 * Asks for confirmation and then deletes the mapping of the given username. The caller owns the
 * open flag, and the dialog asks for closing through setOpen. A failed deletion leaves it open
 * with its buttons enabled again, so the user can retry at once.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import LinearProgress from "@mui/material/LinearProgress";
import { useDeleteAccountsDealermappingV1Mutation } from "~/services/slices/dealerMappings.slice";
import { DialogButton } from "~/ui/dialogs/DialogButton";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

type Props = { username: string; open: boolean; setOpen: (open: boolean) => void };

export function RemoveDealerMappingDialog({ username, open, setOpen }: Props) {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [remove, { isLoading }] = useDeleteAccountsDealermappingV1Mutation();

  async function removeAccount() {
    // A failure arrives as `error` in the resolved result, not as a rejection.
    const { error } = await remove({ username });
    // Returning here skips the success message and the closing.
    if (error) return void enqueueErrorSnackbar("Account can not be removed. Please, try again");
    enqueueSuccessSnackbar("Account has been removed successfully");
    setOpen(false);
  }

  // Both buttons are disabled while the request runs, so neither can be clicked again before the
  // answer. The username may wrap at any character, which keeps a long one without spaces inside
  // the dialog.
  return (
    <Dialog id="controlautomation-remove-dealermapping-modalDialog" open={open} fullWidth maxWidth="sm" onClose={() => setOpen(false)}>
      {isLoading && <LinearProgress aria-label="Removing" sx={{ position: "absolute", inset: "0 0 auto" }} />}
      <DialogTitle>Remove Dealer Mapping</DialogTitle>
      <DialogForm onSubmit={removeAccount}>
        <DialogContent>
          <DialogContentText sx={{ overflowWrap: "anywhere" }}>Remove dealer from mapping table: {username}</DialogContentText>
        </DialogContent>
        <DialogActions>
          <Button id="dealer-mapping-remove-modal-cancel-button" variant="text" disabled={isLoading} onClick={() => setOpen(false)}>
            Cancel
          </Button>
          <DialogButton id="dealer-mapping-modal-remove-account-button" type="submit" color="error" autoFocus disabled={isLoading}>
            Remove Account
          </DialogButton>
        </DialogActions>
      </DialogForm>
    </Dialog>
  );
}
