import { useEffect, useState } from "react";
import { useSnackbar } from "./useSnackbar";

/** Tells of each failure of a read, but not of one that the cache still holds from an earlier visit. */
export function useReadFailureMessage({ error }: { error?: unknown }, text: string, autoHideDuration?: number) {
  const { enqueueErrorSnackbar } = useSnackbar({ autoHideDuration });
  const [earlierError] = useState(error);

  useEffect(() => {
    if (error && error !== earlierError) enqueueErrorSnackbar(text);
  }, [error, earlierError, text, enqueueErrorSnackbar]);
}
