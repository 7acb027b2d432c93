import { useEffect, useState } from "react";

type Loading<Module> = { status: "loading" | "failed" } | { status: "loaded"; module: Module };

/**
 * Loads one module for as long as its user is mounted. Unlike `lazyScreen` it keeps a failure
 * from the error boundary, and doesn't hold back a quick load.
 */
export function useLoadedModule<Module>(load: () => Promise<Module>): Loading<Module> {
  const [loading, setLoading] = useState<Loading<Module>>({ status: "loading" });
  useEffect(() => {
    load().then(
      (module) => setLoading({ status: "loaded", module }),
      (failure) => {
        console.error(failure);
        setLoading({ status: "failed" });
      },
    );
  }, [load]);
  return loading;
}
