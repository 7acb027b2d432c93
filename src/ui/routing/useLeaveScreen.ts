import { useNavigate } from "react-router";
import { useIsStillShown } from "./useIsStillShown";
import { historyPosition, previousPath } from "./visitedPaths";

/** The ways out of a screen after a request. Whoever has already left while it ran stays where they are. */
export function useLeaveScreen() {
  const navigate = useNavigate();
  const isStillShown = useIsStillShown();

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
    else if (isStillShown()) navigate(-1);
  }

  return { leaveTo, goBackOr };
}
