import { type OptionsObject, type SnackbarKey, useSnackbar as useSnackbarHost, type VariantType } from "notistack";
import { type ReactNode, useMemo, useRef } from "react";

export type SnackbarOptions = OptionsObject;

/** Requests that fail together say the same one close behind the other. What comes later is another try. */
const SAME_TRY_MS = 1000;

export function useSnackbar({ autoHideDuration = 4000, preventDuplicate = true } = {}) {
  const { enqueueSnackbar, closeSnackbar } = useSnackbarHost();
  const lastError = useRef<{ message: ReactNode; key: SnackbarKey; since: number }>(undefined);

  return useMemo(() => {
    const show = (variant: VariantType) => (message: ReactNode, options?: SnackbarOptions) =>
      enqueueSnackbar(message, { autoHideDuration, preventDuplicate, ...options, variant });

    /** The host leaves out what it already shows. The second refusal would then vanish with the first, and look like a success. */
    function enqueueErrorSnackbar(message: ReactNode, options?: SnackbarOptions) {
      const settings = { preventDuplicate, ...options };
      const last = lastError.current;
      if (settings.preventDuplicate && last && last.message === message) {
        if (Date.now() - last.since < SAME_TRY_MS) return last.key;
        closeSnackbar(last.key);
        settings.preventDuplicate = false;
      }
      const error = { message, key: "" as SnackbarKey, since: Date.now() };
      // After somebody has closed it, an equal one is news.
      const onClose = () => {
        error.since = 0;
      };
      error.key = show("error")(message, { onClose, ...settings });
      lastError.current = error;
      return error.key;
    }

    return {
      enqueueErrorSnackbar,
      enqueueSuccessSnackbar: show("success"),
      enqueueWarningSnackbar: show("warning"),
      enqueueInfoSnackbar: show("info"),
      enqueueSnackbar,
      closeSnackbar,
    };
  }, [enqueueSnackbar, closeSnackbar, autoHideDuration, preventDuplicate]);
}
