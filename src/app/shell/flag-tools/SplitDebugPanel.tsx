/*
 * Decides whether the flag switches are offered, and loads their code only then. The service says
 * whether debugging is available; the stored debug switch is merely passed on to the switches.
 */
import { Suspense, useEffect, useState } from "react";
import { useSplitService } from "~/services/flags/SplitService";
import { StorageKey } from "~/services/flags/StorageService";
import { useSessionStorage } from "~/services/storage/useStorage";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const FlagSwitches = lazyScreen(() => import("./FlagSwitches"), "FlagSwitches");

const APPEAR_AFTER_MS = 250;

/** Lets a developer force any flag on or off in this browser. Nobody else loads its code. */
export function SplitDebugPanel() {
  const service = useSplitService();
  const [debugSwitch, setDebugSwitch] = useSessionStorage(StorageKey.splitDebugEnabled, false);
  const [isShown, setIsShown] = useState(false);

  const isAvailable = service?.hasDebug() ?? false;
  // Follows `isAvailable` with a delay in both directions. A change that reverts within 250 ms
  // clears its timer, so a brief flicker never reaches the screen.
  useEffect(() => {
    if (isAvailable === isShown) return;
    const timer = setTimeout(() => setIsShown(isAvailable), APPEAR_AFTER_MS);
    return () => clearTimeout(timer);
  }, [isAvailable, isShown]);

  if (!isShown || !service) return null;
  return (
    <Suspense>
      <FlagSwitches service={service} isDebugging={debugSwitch === true} setIsDebugging={setDebugSwitch} />
    </Suspense>
  );
}
