import { useRef } from "react";
import { type NetworksTry, type RouterWirelessSettings, withoutTry } from "./RouterWirelessSettings";
import { changeWirelessSettings } from "./routerWireless.slice";

/**
 * Saves what a form makes of the networks. The router may have taken an earlier try whose answer was lost: the next one then starts
 * without it, or it would add a second network, or look for one by the name of before.
 */
export function useNetworkTries(deviceId: string) {
  const tries = useRef<NetworksTry[]>([]);

  return (change: (settings: RouterWirelessSettings) => RouterWirelessSettings) =>
    changeWirelessSettings(deviceId, (fresh) => {
      const before = tries.current.map((earlier) => withoutTry(fresh, earlier)).find(Boolean) ?? fresh;
      const after = change(before);
      tries.current.push({ before, after });
      return after;
    });
}
