import { createContext, type ReactNode, useEffect, useMemo, useRef, useState } from "react";
import { useNavigate } from "react-router";
import { historyDepth } from "~/ui/routing/historyDepth";
import { deviceListAddress } from "./deviceListAddress";
import { useDeviceMatch } from "./useDeviceMatch";

/** The ways out of the page of a device that is no longer here. Whoever has already left while the request ran stays where they are. */
export const DeviceExitContext = createContext({ leaveToList() {}, leaveToOrigin() {} });

/** Lives as long as the visit to one device, through all its tabs and sub-pages. */
export function DeviceExitProvider({ children }: { children: ReactNode }) {
  const listAddress = deviceListAddress(useDeviceMatch().params);
  const navigate = useNavigate();
  const [arrivalDepth] = useState(historyDepth);
  const isVisiting = useRef(false);

  useEffect(() => {
    isVisiting.current = true;
    return () => {
      isVisiting.current = false;
    };
  }, []);

  const exits = useMemo(() => {
    function leaveToList() {
      if (isVisiting.current) navigate(listAddress, { replace: true });
    }

    function leaveToOrigin() {
      // Each change of tab has added an entry, so one step back could show the device again.
      const steps = historyDepth() - arrivalDepth + 1;
      if (arrivalDepth === 0 || steps < 1) leaveToList();
      else if (isVisiting.current) navigate(-steps);
    }

    return { leaveToList, leaveToOrigin };
  }, [arrivalDepth, listAddress, navigate]);

  return <DeviceExitContext value={exits}>{children}</DeviceExitContext>;
}
