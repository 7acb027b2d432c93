import { type OptionsObject, useSnackbar as useSnackbarHost, type VariantType } from "notistack";
import { type ReactNode, use, useMemo } from "react";
import { ShownSnackbars } from "./ShownSnackbars";

export type SnackbarOptions = OptionsObject;

/** Reads that fail together say the same one close behind the other. What comes later is another event, such as a second try. */
const SAME_EVENT_MS = 1000;

export function useSnackbar({ autoHideDuration = 4000, preventDuplicate = true } = {}) {
  const { enqueueSnackbar, closeSnackbar } = useSnackbarHost();
  const shown = use(ShownSnackbars);
  return useMemo(() => {
    /** The host would swallow an equal message, and the first one fades on time: a second refusal would look like a success. */
    function makeRoomFor(message: ReactNode) {
      const earlier = shown.get(message);
      if (!earlier || Date.now() - earlier.since < SAME_EVENT_MS) return false;
      closeSnackbar(earlier.id);
      return true;
    }

    const show = (variant: VariantType) => (message: ReactNode, options?: SnackbarOptions) => {
      const settings = { autoHideDuration, preventDuplicate, ...options, variant };
      const isAnew = settings.preventDuplicate && settings.key === undefined && makeRoomFor(message);
      return enqueueSnackbar(message, isAnew ? { ...settings, preventDuplicate: false } : settings);
    };
    return {
      enqueueErrorSnackbar: show("error"),
      enqueueSuccessSnackbar: show("success"),
      enqueueWarningSnackbar: show("warning"),
      enqueueInfoSnackbar: show("info"),
      enqueueSnackbar,
      closeSnackbar,
    };
  }, [enqueueSnackbar, closeSnackbar, shown, autoHideDuration, preventDuplicate]);
}
