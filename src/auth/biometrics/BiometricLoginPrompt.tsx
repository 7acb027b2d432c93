import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Typography from "@mui/material/Typography";
import { type BiometricLoginProps, useBiometricLogin } from "./useBiometricLogin";

/** Signs in with the credentials that the phone keeps, and offers to keep new ones. For the phone shell only. */
export function BiometricLoginPrompt(props: BiometricLoginProps) {
  const { isEnableBiometric, openDialog, isSaving, onCloseDialog, handleSavingCredentials } = useBiometricLogin(props);
  if (!isEnableBiometric || !openDialog) return null;

  // Closing completes the sign-in, whose reload could come between the deletion of the old pair and the saving of the new.
  return (
    <Dialog open aria-describedby="biometric-offer" onClose={isSaving ? undefined : onCloseDialog}>
      <DialogTitle>Enable Biometric Login?</DialogTitle>
      <DialogContent>
        <Typography id="biometric-offer">Would you like to enable biometric authentication for login next time?</Typography>
      </DialogContent>
      <DialogActions>
        <Button variant="text" disabled={isSaving} onClick={onCloseDialog}>
          Cancel
        </Button>
        <Button loading={isSaving} onClick={handleSavingCredentials}>
          Enable
        </Button>
      </DialogActions>
    </Dialog>
  );
}
