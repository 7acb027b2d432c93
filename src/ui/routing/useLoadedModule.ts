import { useEffect, useReducer, useState } from "react";
import { fetchCode } from "~/services/missingFiles";

type Loading<Module> = { status: "loading" } | { status: "failed"; reload(): void } | { status: "loaded"; module: Module };

/** Loads one module for as long as its user is mounted. Unlike `lazyScreen` it leaves a failure to its user, and doesn't hold back a quick load. */
export function useLoadedModule<Module>(load: () => Promise<Module>): Loading<Module> {
  const [loading, setLoading] = useState<Loading<Module>>({ status: "loading" });
  const [attempt, tryAgain] = useReducer((count: number) => count + 1, 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each `attempt` loads anew
  useEffect(() => {
    function reload() {
      setLoading({ status: "loading" });
      tryAgain();
    }
    fetchCode(load).then(
      (module) => setLoading({ status: "loaded", module }),
      () => setLoading({ status: "failed", reload }),
    );
  }, [load, attempt]);
  return loading;
}
