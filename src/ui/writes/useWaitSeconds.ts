import { useEffect, useRef } from "react";
import { waitSeconds } from "~/services/waitSeconds";

/** A `waitSeconds` that ends, with false, when its screen is left: `if (!(await wait(30))) return;` */
export function useWaitSeconds() {
  const signal = useRef<AbortSignal>(undefined);
  useEffect(() => {
    const visit = new AbortController();
    signal.current = visit.signal;
    return () => visit.abort();
  }, []);
  return (seconds: number) => waitSeconds(seconds, signal.current);
}
