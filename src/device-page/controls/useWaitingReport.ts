import { useEffect, useEffectEvent, useRef, useState } from "react";

const QUIET_MS = 1000;

/** Reports a value at once or after a quiet second. The newest value wins either way; one that waits when the user leaves is still sent. */
export function useWaitingReport(report: (value: number) => void) {
  const waiting = useRef<number>(undefined);
  const [waitCount, setWaitCount] = useState(0);

  const deliver = useEffectEvent(() => {
    const value = waiting.current;
    waiting.current = undefined;
    if (value !== undefined) report(value);
  });

  useEffect(() => {
    if (waitCount === 0) return;
    const timer = setTimeout(() => deliver(), QUIET_MS);
    return () => clearTimeout(timer);
  }, [waitCount]);
  useEffect(() => () => deliver(), []);

  function cancel() {
    waiting.current = undefined;
  }

  return {
    cancel,
    now(value: number) {
      cancel();
      report(value);
    },
    later(value: number) {
      waiting.current = value;
      setWaitCount((count) => count + 1);
    },
  };
}
