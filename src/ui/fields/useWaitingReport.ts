import { useEffect, useEffectEvent, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { onPageClosing } from "~/services/page";

/**
 * Of a burst, reports the last value at once or after a quiet spell. What waits when the screen is left or the page closed is still sent.
 * For one field's value there is `useWaitingReport`.
 */
export function useBurst<Value = void>(report: (value: Value) => void, quietMs: number) {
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
  useEffect(() => onPageClosing(() => deliver()), []);

  function cancel() {
    waiting.current = undefined;
  }

  return {
    cancel,
    flush,
    isWaiting: () => waiting.current !== undefined,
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

/** A button or link other than the one at work, which may be a slider's own "Increase". */
function isOtherButton(target: EventTarget | null) {
  const button = target instanceof Element && target.closest("button, a, [role=button]");
  return Boolean(button) && button !== document.activeElement;
}

/**
 * Reports a field's value at once or after a quiet spell, so each field needs one of its own. A value that waits is handed over
 * when the field is left, its form submitted or another button pressed, before any of these does its work.
 */
export function useWaitingReport<Value = void>(report: (value: Value) => void, quietMs: number) {
  const burst = useBurst(report, quietMs);
  // What is pressed must already have been drawn with the value.
  const handOver = useEffectEvent(() => burst.isWaiting() && flushSync(burst.flush));
  const leave = useEffectEvent(burst.flush);

  useEffect(() => {
    const visit = new AbortController();
    const early = { capture: true, signal: visit.signal };
    document.addEventListener("keydown", ({ key }) => key === "Enter" && handOver(), early);
    document.addEventListener("click", ({ target }) => isOtherButton(target) && handOver(), early);
    document.addEventListener("submit", () => handOver(), early);
    // Later than the field's own `onBlur`, which may withdraw the value.
    document.addEventListener("focusout", () => leave(), { signal: visit.signal });
    return () => visit.abort();
  }, []);

  return burst;
}
