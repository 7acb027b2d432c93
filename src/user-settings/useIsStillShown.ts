import { useEffect, useRef } from "react";

/** For a handler to ask, after it has waited for the service, whether the user is still there. */
export function useIsStillShown() {
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);
  return () => isShown.current;
}
