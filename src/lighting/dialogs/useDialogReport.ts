import { withLostAnswer } from "~/services/failure";
import { useOwnClose } from "~/ui/dialogs/useOwnClose";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

/** Tells how a dialog's request went. Only a success closes it. */
export function useDialogReport(handleClose: () => void) {
  const close = useOwnClose(handleClose);
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  return {
    succeed(text: string) {
      enqueueSuccessSnackbar(text);
      close();
    },
    /** `failure` is absent where nothing was sent. */
    fail: (text: string, failure?: unknown) => enqueueErrorSnackbar(withLostAnswer(text, failure)),
  };
}
