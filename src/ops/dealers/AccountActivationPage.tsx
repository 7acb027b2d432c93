/*
 * Fetches an activation link for the user with a given email address and shows it in a dialog for
 * copying. The form checks the address before `generateLink` asks the service. The link is then
 * kept in the page's state, and the dialog is mounted for as long as there is one.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { useState } from "react";
import { apiClient } from "~/services/apiClient";
import { failureText } from "~/services/failure";
import { copyText } from "~/services/phone/copyText";
import { getPlatform } from "~/services/phone/platform";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { FormSubmit } from "~/ui/in-house-form/FormSubmit";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { emailRegex } from "~/ui/validators/patterns";
import { OpsToolPage } from "../OpsToolPage";

export function AccountActivationPage() {
  const { enqueueErrorSnackbar } = useSnackbar();
  // Doubles as the dialog's open state: setting a link opens it, and clearing the link closes it.
  const [link, setLink] = useState<string>();

  // Gives the form `true` on success and `undefined` on failure. A failure is reported in the
  // snackbar and opens no dialog.
  async function generateLink({ email }: { email: string }) {
    try {
      const { data } = await apiClient.get<{ activationLink: string }>("/v1/users/generateactivationlink", { params: { email } });
      setLink(data.activationLink);
      return true;
    } catch (failure) {
      enqueueErrorSnackbar(failureText(failure, "Unable to find provided user"));
    }
  }

  return (
    <OpsToolPage page="account-activation" title="Account Activation">
      <FormV2 autoComplete="on" onSuccess={generateLink}>
        <FormField
          name="email"
          type="email"
          label="Email"
          placeholder="Find Dealer by Email"
          fullWidth
          required
          validation={{ required: true, pattern: { value: emailRegex, message: "Please enter a valid email format!" } }}
        />
        <FormSubmit sx={{ alignSelf: "flex-start", mt: 3 }} />
      </FormV2>
      {link && <ActivationLinkDialog link={link} onClose={() => setLink(undefined)} />}
    </OpsToolPage>
  );
}

/**
 * Has no closed state of its own; the page mounts and unmounts it. A click on the text selects the
 * whole link, so it can be copied by hand where the Copy button is left out.
 */
function ActivationLinkDialog({ link, onClose }: { link: string; onClose: () => void }) {
  const { enqueueErrorSnackbar } = useSnackbar();
  // Browsers offer `navigator.clipboard` only in secure contexts, hence the optional access. Where
  // neither it nor the native platform is there, the button is not drawn.
  const canCopy = getPlatform().isNative || Boolean(navigator.clipboard?.writeText);

  async function copy() {
    // `copyText` tells of a failure through its result, so the result has to be checked. A
    // successful copy gives no message.
    if (!(await copyText(link))) enqueueErrorSnackbar("The link could not be copied.");
  }

  return (
    <Dialog open onClose={onClose}>
      <DialogTitle>Activation Link</DialogTitle>
      <DialogContent sx={{ overflowWrap: "anywhere", userSelect: "all" }}>{link}</DialogContent>
      <DialogActions>
        <Button variant="text" onClick={onClose}>
          Close
        </Button>
        {canCopy && (
          <Button variant="text" onClick={copy}>
            Copy
          </Button>
        )}
      </DialogActions>
    </Dialog>
  );
}
