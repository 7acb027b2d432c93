import { type OptionsObject, useSnackbar as useSnackbarHost, type VariantType } from "notistack";
import { type ReactNode, useMemo } from "react";

export type SnackbarOptions = OptionsObject;

export function useSnackbar({ autoHideDuration = 4000, preventDuplicate = true } = {}) {
  const { enqueueSnackbar, closeSnackbar } = useSnackbarHost();
  return useMemo(() => {
    const show = (variant: VariantType) => (message: ReactNode, options?: SnackbarOptions) =>
      enqueueSnackbar(message, { autoHideDuration, preventDuplicate, ...options, variant });
    return {
      enqueueErrorSnackbar: show("error"),
      enqueueSuccessSnackbar: show("success"),
      enqueueWarningSnackbar: show("warning"),
      enqueueInfoSnackbar: show("info"),
      enqueueSnackbar,
      closeSnackbar,
    };
  }, [enqueueSnackbar, closeSnackbar, autoHideDuration, preventDuplicate]);
}
