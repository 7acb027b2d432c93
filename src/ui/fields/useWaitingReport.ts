import { useEffect, useEffectEvent, useRef, useState } from "react";

/**
 * Reports a value at once or after a quiet spell. The newest value wins either way, so each field needs one of its own.
 * A value that waits when the field goes away is still sent.
 */
export function useWaitingReport<Value = void>(report: (value: Value) => void, quietMs: number) {
  const waiting = useRef<{ value: Value }>(undefined);
  const [waitCount, setWaitCount] = useState(0);

  function flush() {
    const due = waiting.current;
    waiting.current = undefined;
    if (due) report(due.value);
  }
  const deliver = useEffectEvent(flush);

  useEffect(() => {
    if (waitCount === 0) return;
    const timer = setTimeout(() => deliver(), quietMs);
    return () => clearTimeout(timer);
  }, [waitCount, quietMs]);
  useEffect(() => () => deliver(), []);

  function cancel() {
    waiting.current = undefined;
  }

  return {
    cancel,
    /** For `onBlur`: reports the value that waits, if there is one. */
    flush,
    now(value: Value) {
      cancel();
      report(value);
    },
    later(value: Value) {
      waiting.current = { value };
      setWaitCount((count) => count + 1);
    },
  };
}
