/*
 * Lets an administrator change the user name, the password or both on an ORB controller, in a
 * dialog with its own form. The form's values pass through canSubmit to enable the button, and on
 * submit go to useUpdateDeviceCredentials, which sends them and closes the dialog on success.
 * While a request is running the dialog cannot be dismissed, and after a refusal it stays open
 * with its entries.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect, useEffectEvent, useState } from "react";
import { useForm, useWatch } from "react-hook-form";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { scrollingForm } from "~/ui/dialogs/DialogForm";
import { PasswordField } from "~/ui/fields/password/PasswordField";
import { passwordRequirements } from "~/ui/fields/password/passwordRequirements";
import { FormField } from "~/ui/form/FormField";
import { FormPasswordConfirmation } from "~/ui/form/FormPasswordConfirmation";
import { FormV2 } from "~/ui/form/FormV2";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import {
  isWrongPassword,
  useGetOrbControllerCredentialsQuery,
  useUpdateOrbControllerCredentialsMutation,
} from "../controller/managedController.slice";
import { ADMIN_USERNAME, usernameInput } from "../group-settings/adminUsername";

const TITLE = "Change Username or Password";
/**
 * Serves as the form's defaults, the source of the Credentials type and the fallback for watched
 * values, so a new field has to be added here first.
 */
const EMPTY = { username: "", password: "", newUsername: "", newPassword: "", newPasswordRepeat: "" };
const passwordInput = { htmlInput: { maxLength: 64 } };

type Credentials = typeof EMPTY;

/** At least one new value, and none that is invalid. */
function canSubmit({ username, password, newUsername, newPassword, newPasswordRepeat }: Credentials) {
  // A blank new name passes, since leaving it out means keeping the current one. The password
  // check below works the same way.
  const isNameValid = !newUsername || ADMIN_USERNAME.value.test(newUsername);
  const isPasswordValid = !newPassword || passwordRequirements.every(({ test }) => test(newPassword));
  // With both current values and only a valid new name, the two blank password fields are equal
  // and the form can be sent. Filling just the repeat field makes them differ and blocks it, even
  // though no new password was entered.
  return (
    Boolean(username && password && (newUsername || newPassword)) && isNameValid && isPasswordValid && newPassword === newPasswordRepeat
  );
}

export function DeviceCredentialsCard({ controllerId = "" }) {
  const [isOpen, setIsOpen] = useState(false);
  // The dialog is mounted only while open, so each opening starts from empty fields and the login
  // is not read before then.
  return (
    <CollapseCard title="Device Credentials">
      <Button variant="text" onClick={() => setIsOpen(true)}>
        {TITLE}
      </Button>
      {isOpen && <CredentialsDialog controllerId={controllerId} closeDialog={() => setIsOpen(false)} />}
    </CollapseCard>
  );
}

function useUpdateDeviceCredentials(deviceId: string, closeDialog: () => void) {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const isStillShown = useIsStillShown();
  // currentData holds only the answer for this deviceId and is undefined until it arrives, whereas
  // data could still show the previous device's login.
  const { currentData: login } = useGetOrbControllerCredentialsQuery({ deviceId }, ON_OPENING);
  const [send, { isLoading: isSubmitting }] = useUpdateOrbControllerCredentialsMutation();

  async function updateDeviceCredentials({ password, newUsername, newPassword }: Credentials) {
    // The controller takes the name it is sent for the new one, so a slip in the typed current name would rename the account.
    const username = newUsername || login?.username;
    // A blank new password is sent as undefined, not as an empty string, when only the name
    // changes.
    const { data, error } = await send({ deviceId, oldPassword: password, username, newPassword: newPassword || undefined });
    if (error) return enqueueErrorSnackbar("Unable to update credentials. Please try again.");
    // A wrong password arrives in a reply that is not an error, so it needs a check of its own
    // before success is announced.
    if (isWrongPassword(data)) return enqueueErrorSnackbar("Incorrect password provided. Please try again.");
    enqueueSuccessSnackbar("Credentials updated");
    // Asked after the request, because the user may have moved on while it ran. The success
    // message appears either way.
    if (isStillShown()) closeDialog();
  }

  return { updateDeviceCredentials, isSubmitting };
}

/** A form of its own: what is typed here never reaches the admin save, and is gone when the dialog closes. */
function CredentialsDialog({ controllerId, closeDialog }: { controllerId: string; closeDialog(): void }) {
  const form = useForm({ mode: "onChange", defaultValues: EMPTY });
  // useWatch can return a partial set of values; spreading it over EMPTY gives canSubmit a string
  // for each field.
  const values = { ...EMPTY, ...useWatch({ control: form.control }) };
  const { updateDeviceCredentials, isSubmitting } = useUpdateDeviceCredentials(controllerId, closeDialog);

  // The save may yet be refused, and what was typed is needed for the next try.
  const dismiss = useEffectEvent(() => isSubmitting || closeDialog());
  // The effect event reads the latest isSubmitting, so the listener can be attached once with no
  // dependencies. It listens in the capture phase, which lets it see Escape before a handler
  // deeper in the page can stop the event.
  useEffect(() => {
    const closeOnEscape = ({ key }: KeyboardEvent) => key === "Escape" && dismiss();
    document.addEventListener("keydown", closeOnEscape, true);
    // The capture flag has to match the one used when adding, or the listener would stay on the
    // document.
    return () => document.removeEventListener("keydown", closeOnEscape, true);
  }, []);

  // onClose covers the backdrop too, so it carries the same guard as Escape; Cancel is disabled
  // for the same period.
  return (
    <Dialog open onClose={() => isSubmitting || closeDialog()}>
      <DialogTitle>{TITLE}</DialogTitle>
      <FormV2 formContext={form} onSuccess={updateDeviceCredentials} style={scrollingForm}>
        <DialogContent>
          <Stack spacing={4} sx={{ maxWidth: "25rem" }}>
            <FormField name="username" label="Current Admin Username" placeholder="Enter User Name" required slotProps={usernameInput} />
            <FormField type="password" name="password" label="Current Password" required slotProps={passwordInput} />
            <Divider />
            <FormField
              name="newUsername"
              label="New Admin Username"
              placeholder="Enter User Name"
              validation={{ pattern: ADMIN_USERNAME }}
              slotProps={usernameInput}
            />
            <Typography align="center">OR</Typography>
            <PasswordField
              name="newPassword"
              label="Enter New Password"
              placeholder="Enter New Password"
              required={false}
              inputLabelProps={{ shrink: true }}
            />
            <FormPasswordConfirmation
              name="newPasswordRepeat"
              passwordName="newPassword"
              label="Confirm New Password"
              slotProps={passwordInput}
            />
          </Stack>
        </DialogContent>
        <DialogActions>
          <Button variant="text" disabled={isSubmitting} onClick={closeDialog}>
            Cancel
          </Button>
          <Button type="submit" variant="contained" disabled={!canSubmit(values)} loading={isSubmitting}>
            Save Credentials
          </Button>
        </DialogActions>
      </FormV2>
    </Dialog>
  );
}
