/*
 * Takes partner credentials and posts them to link the account. The outer component holds the form
 * and the request, while the caller owns the open flag; the inner component draws the fields and
 * reads their validity from the form's context. Success reports, closes the dialog and empties the
 * password, whereas a refusal leaves the dialog open with the input in place.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import { useForm, useFormState } from "react-hook-form";
import { usePostAccountsDealermappingV1Mutation } from "~/services/slices/dealerMappings.slice";
import { DialogButton } from "~/ui/dialogs/DialogButton";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

/**
 * The keys must match the `name` of the fields below; linkAccount maps them to the username and
 * password that the request expects.
 */
type Credentials = { ktemail: string; ktpassword: string };

export function LinkPartnerAccountDialog({ open, setOpen }: { open: boolean; setOpen: (open: boolean) => void }) {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [link, request] = usePostAccountsDealermappingV1Mutation();
  // Held here, so that what was typed outlasts the closed dialog.
  const form = useForm<Credentials>({ mode: "onChange", defaultValues: { ktemail: "", ktpassword: "" } });

  async function linkAccount({ ktemail, ktpassword }: Credentials) {
    // The mutation's promise resolves with an `error` instead of rejecting, so a check replaces
    // try and catch.
    const { error } = await link({ username: ktemail, password: ktpassword });
    // Drops what the hook holds of the finished call, including its arguments and so the password.
    // It stands before the error check so that a refused attempt is forgotten too.
    request.reset();
    if (error) return void enqueueErrorSnackbar("Invalid username or password. Please try again.");
    enqueueSuccessSnackbar("Account has been verified successfully");
    setOpen(false);
    // The username stays for the next opening. After a refusal this line is not reached, so a slip
    // can be mended without typing everything again.
    form.resetField("ktpassword");
  }

  return (
    <Dialog id="controlautomation_dealermapping_modalDialog" open={open} fullWidth maxWidth="sm" onClose={() => setOpen(false)}>
      {request.isLoading && <LinearProgress aria-label="Linking" sx={{ position: "absolute", inset: "0 0 auto" }} />}
      <FormV2 formContext={form} onSuccess={linkAccount}>
        <LinkPartnerAccountForm isLinking={request.isLoading} onCancel={() => setOpen(false)} />
      </FormV2>
    </Dialog>
  );
}

/**
 * Gives one limit both to the form's rule and to the input itself, so typing stops where the rule
 * would start to fail: with 63, a 64th character is not taken.
 */
const upTo = (maxLength: number, testId: string) => ({
  required: true,
  validation: { maxLength },
  slotProps: { htmlInput: { maxLength, "data-testid": testId } },
});

function LinkPartnerAccountForm({ isLinking, onCancel }: { isLinking: boolean; onCancel: () => void }) {
  // Called without a control, this reads the form from context, so the component has to be
  // rendered inside FormV2.
  const { isValid, isSubmitting, isValidating } = useFormState();
  return (
    <>
      <DialogTitle>Link Keystead Partner Account</DialogTitle>
      <DialogContent>
        <DialogContentText variant="body2">
          Enter the credentials that you use for Loomwright Pro or the Keystead customer portal.
        </DialogContentText>
        <Stack spacing={4} sx={{ mt: 5 }}>
          <FormField id="controlautomation_dealermapping_modal_email" name="ktemail" label="Username" {...upTo(254, "ktemail-input")} />
          <FormField
            id="controlautomation_dealermapping_modal_password"
            name="ktpassword"
            label="Password"
            type="password"
            autoComplete="off"
            {...upTo(63, "ktpassword-input")}
          />
        </Stack>
      </DialogContent>
      <DialogActions>
        <Button id="dealer-mapping-modal-cancel-button" variant="text" disabled={isLinking} onClick={onCancel}>
          Cancel
        </Button>
        <DialogButton
          id="dealer-mapping-modal-verify-account-button"
          type="submit"
          autoFocus
          disabled={isLinking || !isValid || isSubmitting || isValidating}
        >
          Link Keystead Account
        </DialogButton>
      </DialogActions>
    </>
  );
}
