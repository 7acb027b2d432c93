import { useRef } from "react";
import { useNavigate } from "react-router";
import { useIsStillShown } from "./useIsStillShown";
import { historyPosition, previousPath } from "./visitedPaths";

/** The ways out of a screen after a request. Whoever has already left while it ran stays where they are. */
export function useLeaveScreen() {
  const navigate = useNavigate();
  const isStillShown = useIsStillShown();
  const isGoingBack = useRef(false);

  // The browser takes a moment, in which the second press of a double click would go back another step.
  function goBack() {
    if (isGoingBack.current) return;
    isGoingBack.current = true;
    window.addEventListener(
      "popstate",
      () => {
        isGoingBack.current = false;
      },
      { once: true },
    );
    navigate(-1);
  }

  function leaveTo(address: string) {
    if (isStillShown()) navigate(address, { replace: true });
  }

  /**
   * Goes to `address` where Back would leave the application, as from a screen that was opened by its address,
   * or would lead to a page at or below `removedPath`.
   */
  function goBackOr(address: string, removedPath?: string) {
    const leadsToRemoved = removedPath !== undefined && `${previousPath()}/`.startsWith(`${removedPath}/`);
    if (historyPosition() === 0 || leadsToRemoved) leaveTo(address);
    else if (isStillShown()) goBack();
  }

  /** Leads to `address`, by going back where the user came from there: else it would stand in the history twice. */
  function returnTo(address: string) {
    if (previousPath() === address) goBackOr(address);
    else leaveTo(address);
  }

  return { returnTo, leaveTo, goBackOr };
}
