/*
 * Shows an information snackbar for as long as awaited secrets are reported, and renders nothing
 * itself.
 */
import type { SnackbarKey } from "notistack";
import { useEffect } from "react";
import { onAwaitedSecrets } from "~/services/lateReports";
import { useSnackbar } from "./useSnackbar";

const TEXT = "Please wait while the device applies its new password.";

/** Says what a form waits for that would otherwise send the old password back. */
export function AwaitedSecretNotice() {
  const { enqueueInfoSnackbar, closeSnackbar } = useSnackbar();

  useEffect(() => {
    let shown: SnackbarKey | undefined;
    onAwaitedSecrets((isAwaited) => {
      // Repeated reports of waiting keep the one snackbar, since a key is already held. It
      // persists, so only the end of the waiting or a click removes it.
      if (isAwaited) shown ??= enqueueInfoSnackbar(TEXT, { persist: true, preventDuplicate: false });
      else if (shown !== undefined) {
        // The key is dropped as well, or the next wait would show nothing.
        closeSnackbar(shown);
        shown = undefined;
      }
    });
    return () => onAwaitedSecrets(() => {});
  }, [enqueueInfoSnackbar, closeSnackbar]);

  return null;
}
