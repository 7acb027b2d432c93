import { useState } from "react";
import { useForm } from "react-hook-form";
import { apiClient } from "~/services/apiClient";
import { failureText, isOutcomeUnknown } from "~/services/failure";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

// A second try with the old password would be refused if the first went through, and nothing but a sign-in tells.
export const CHANGE_UNKNOWN = "There was no answer, and your password may have been updated already. Please try the new one first.";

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
      await apiClient.post("/v1/users/changepassword", { oldPassword, newPassword, username });
      enqueueSuccessSnackbar("Password Updated");
    } catch (failure) {
      const text = failureText(failure, "Failed to update password. Please try again.");
      enqueueErrorSnackbar(isOutcomeUnknown(failure) ? CHANGE_UNKNOWN : text);
    }
    clear();
  }

  return { form, inputKey, save, clear };
}
