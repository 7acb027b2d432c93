import { useCallback } from "react";
import { failureText } from "~/services/failure";
import { type SnackbarOptions, useSnackbar } from "./useSnackbar";

/** Reports a failed call of either door: its technical text first, or with `useDescription` its sentence for the user. */
export function useApiErrorSnackbar() {
  const { enqueueErrorSnackbar } = useSnackbar();
  return useCallback(
    (failure: unknown, fallback?: string, options?: SnackbarOptions, useDescription = false) => {
      const text = failureText(
        failure,
        fallback || undefined,
        useDescription ? ["description", "ownMessage"] : ["internalError", "description"],
      );
      enqueueErrorSnackbar(text, options);
    },
    [enqueueErrorSnackbar],
  );
}
