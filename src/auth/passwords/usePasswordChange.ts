/*
 * Holds the form and the request shared by both change-password pages. A page spreads the two
 * input descriptions into its fields, binds them to form and submits through save. That posts the
 * change, reports the result in a snackbar and clears the form, while clear alone serves a page's
 * Cancel.
 */
import { useState } from "react";
import { useForm } from "react-hook-form";
import { apiClient } from "~/services/apiClient";
import { failureText, withLostAnswer } from "~/services/failure";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

const NOTHING_TYPED = { oldPassword: "", newPassword: "" };

export const oldPasswordInput = {
  id: "changePassword_oldPasswordInput",
  name: "oldPassword",
  label: "Current Password",
  placeholder: "Enter Current Password",
  autoComplete: "current-password",
};

export const newPasswordInput = {
  id: "changePassword_newPasswordInput",
  name: "newPassword",
  label: "New Password",
  placeholder: "Enter New Password",
  autoComplete: "new-password",
};

/** The form of either generation's page. Key the inputs by `inputKey`: one that was made readable is masked again when cleared. */
export function usePasswordChange() {
  const { username } = useUserDetails();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const form = useForm({ mode: "onChange", defaultValues: NOTHING_TYPED });
  const [inputKey, setInputKey] = useState(0);

  function clear() {
    form.reset();
    setInputKey((key) => key + 1);
  }

  async function save({ oldPassword, newPassword }: typeof NOTHING_TYPED) {
    try {
      // The username comes from the session, not from the form.
      await apiClient.post("/v1/users/changepassword", { oldPassword, newPassword, username });
      enqueueSuccessSnackbar("Password Updated");
    } catch (failure) {
      enqueueErrorSnackbar(withLostAnswer(failureText(failure, "Failed to update password. Please try again."), failure));
    }
    // Runs after a failure too, so a refused attempt has to be typed again in full.
    clear();
    // A failure has been reported by now, so the promise resolves with true in that case as well.
    return true;
  }

  return { form, inputKey, save, clear };
}
