/*
 * Gives a callback that opens a confirmation dialog, sends the request only after a confirmation
 * and reports the outcome in a snackbar.
 */
import { useCallback } from "react";
import { failureText } from "~/services/failure";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { usePostUsersResendinviteV1Mutation } from "./users.slice";

/** Asks, then mails a pending user's invitation once more. */
export function useResendInvitation() {
  const { open } = useDialog();
  const [resend] = usePostUsersResendinviteV1Mutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  return useCallback(
    async (userId: string) => {
      const answer = open({
        variant: "confirm",
        color: "info",
        titleContent: "Resend Invitation?",
        closeButtonContent: "Cancel",
        closeButtonId: "resendInvite_closeButton",
        confirmButtonContent: "Resend",
        confirmButtonId: "resendInvite_confirmButton",
      });
      // Cancelling ends here, with neither a request nor a message.
      if (!(await isConfirmed(answer))) return;
      // The mutation's trigger resolves with an `error` rather than rejecting, so no catch is
      // needed.
      const { error } = await resend({ userId });
      // The sentence passed along is the fallback for a failure that brings no text of its own.
      if (error) enqueueErrorSnackbar(failureText(error, "Unable to resend the invitation."));
      else enqueueSuccessSnackbar("You have successfully resent the invitation.");
    },
    [open, resend, enqueueSuccessSnackbar, enqueueErrorSnackbar],
  );
}
