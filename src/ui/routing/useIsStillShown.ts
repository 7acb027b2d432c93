import { useCallback, useLayoutEffect, useRef } from "react";

/** For a handler to ask, after it has waited for the service, whether the user is still there. */
export function useIsStillShown() {
  const isShown = useRef(false);
  // While the code of the next screen is fetched, the one that was left stays mounted but hidden. Only layout effects hear of that.
  useLayoutEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);
  return useCallback(() => isShown.current, []);
}
