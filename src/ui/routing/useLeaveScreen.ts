import { useEffect, useRef } from "react";
import { useNavigate } from "react-router";

/** The ways out of a screen after a request. Whoever has already left while it ran stays where they are. */
export function useLeaveScreen() {
  const navigate = useNavigate();
  const isShown = useRef(false);

  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  function leaveTo(address: string) {
    if (isShown.current) navigate(address, { replace: true });
  }

  /** A screen that was opened by its address has none of ours behind it; the router counts them in `idx`. */
  function goBackOr(address: string) {
    if (!history.state?.idx) leaveTo(address);
    else if (isShown.current) navigate(-1);
  }

  return { leaveTo, goBackOr };
}
