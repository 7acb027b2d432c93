import { useCallback } from "react";
import { useIsStillShown } from "../routing/useIsStillShown";

/** `close` for as long as this dialog is shown. An answer that comes after it was dismissed would close the next one. */
export function useOwnClose(close: () => void) {
  const isStillShown = useIsStillShown();
  return useCallback(() => {
    if (isStillShown()) close();
  }, [isStillShown, close]);
}
