/*
 * Sets a new password for the reset request whose id is in the address. Without an id it redirects
 * to login at once; otherwise a successful update and Cancel both lead there through leave.
 */
import { Navigate, useParams } from "react-router";
import { withLostAnswer } from "~/services/failure";
import { RoutePath } from "~/services/session/RoutePath";
import { PasswordField } from "~/ui/fields/password/PasswordField";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { ScreenName } from "~/ui/page/ScreenName";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { usePostUsersForgotpasswordcompleteV1Mutation } from "./passwords.slice";

/** Where the link in a reset e-mail leads. */
export function ResetPasswordPage() {
  // A missing parameter becomes an empty string, so the one check below covers both cases.
  const { id: forgotPasswordId = "" } = useParams();
  const { leaveTo } = useLeaveScreen();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [completeReset] = usePostUsersForgotpasswordcompleteV1Mutation();
  // Stands after the hooks because React needs them called in the same order on every render. The
  // redirect replaces the history entry, so Back doesn't run into it again.
  if (!forgotPasswordId) return <Navigate replace to={RoutePath.login} />;

  const leave = () => leaveTo(RoutePath.login);

  async function updatePassword({ newPassword }: { newPassword: string }) {
    const { error } = await completeReset({ forgotPasswordId, newPassword });
    // A failure stays on the form, where the user can try again with the same id.
    if (error) return enqueueErrorSnackbar(withLostAnswer("Unable to update password. Please try again later.", error));
    enqueueSuccessSnackbar("Your password has successfully been updated. Please log in to continue.");
    leave();
  }

  return (
    <FormV2 defaultValues={{ newPassword: "" }} onSuccess={updatePassword}>
      <ScreenName>Reset Password</ScreenName>
      <PasswordField name="newPassword" label="New Password" placeholder="Please Enter a New Password" inputLabelProps={{ shrink: true }} />
      <FormActions rightAligned confirmButtonContent="Update Password" onCancel={leave} sx={{ pb: 0 }} />
    </FormV2>
  );
}
