import { useState } from "react";
import { useLocation, useNavigate } from "react-router";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";

export type HandoffArrival = ReturnType<typeof useHandoffArrival>;

/** The controller's "START CUSTOMER HANDOFF" leads here with the project's brand in the navigation state. */
export function useHandoffArrival() {
  const { state, key, pathname } = useLocation();
  const navigate = useNavigate();
  const { goBackOr } = useLeaveScreen();
  // Going back takes a moment, in which a second press would go back again.
  const [leftEntry, setLeftEntry] = useState<string>();
  const kt = key !== leftEntry && Boolean(state?.kthandoff);
  const orrin = key !== leftEntry && Boolean(state?.orrinhandoff);
  const isUnderWay = kt || orrin;

  return {
    kt,
    orrin,
    isUnderWay,
    finish() {
      if (isUnderWay) navigate(pathname, { replace: true });
    },
    abandon() {
      if (!isUnderWay) return;
      setLeftEntry(key);
      goBackOr(pathname);
    },
  };
}
