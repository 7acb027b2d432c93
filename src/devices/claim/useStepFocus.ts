import { useEffect, useRef } from "react";

/**
 * Brings a step of the page into view when its turn has come, with the caret in the field it asks for: the control
 * that ended the step before is disabled by then, and on a phone the next one lies below the fold.
 * The step's frame needs `tabIndex={-1}`, for when it asks for no text.
 */
export function useStepFocus(isDue: boolean) {
  const frame = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const step = frame.current;
    if (!isDue || !step || step.contains(document.activeElement)) return;
    const target = step.querySelector<HTMLElement>("input[required]") ?? step;
    target.focus({ preventScroll: true });
    target.scrollIntoView({ block: "center" });
  }, [isDue]);
  return frame;
}
