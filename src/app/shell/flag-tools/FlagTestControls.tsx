import { Suspense, useEffect } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useSessionStorage } from "~/services/storage/useStorage";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const FlagTestList = lazyScreen(() => import("./FlagTestList"), "FlagTestList");

/** Shows a developer what the application does without the flag service. Nobody else loads its code. */
export function FlagTestControls() {
  const [hasDebugging] = useSplitTreatment(FeatureFlag.debuggingEnabled);
  // Disconnecting turns the flag off, and the way back must stay in view.
  const [wasAvailable, setWasAvailable] = useSessionStorage("showDebugSession", false);
  useEffect(() => {
    if (hasDebugging && !wasAvailable) setWasAvailable(true);
  }, [hasDebugging, wasAvailable, setWasAvailable]);

  if (!hasDebugging && !wasAvailable) return null;
  return (
    <Suspense>
      <FlagTestList />
    </Suspense>
  );
}
