import { type RefObject, useLayoutEffect, useState } from "react";
import type { DataGridHandle } from "react-data-grid";

// The stretch moves in steps and reaches one further each way, so that most frames of a scroll draw nothing.
const STEP_PX = 300;

/** The stretch of a table's rows that is in or near the window, for a table that the page scrolls. */
export function usePageWindow(base: RefObject<DataGridHandle | null>, isEnabled: boolean) {
  const [step, setStep] = useState(0);
  const [windowHeight, setWindowHeight] = useState(() => window.innerHeight);

  useLayoutEffect(() => {
    if (!isEnabled) return;
    function measure() {
      setStep(Math.max(0, Math.floor(-(base.current?.element?.getBoundingClientRect().top ?? 0) / STEP_PX)));
      setWindowHeight(window.innerHeight);
    }
    measure();
    // Scroll events don't bubble, and any ancestor may be the one that scrolls.
    window.addEventListener("scroll", measure, { capture: true, passive: true });
    window.addEventListener("resize", measure);
    return () => {
      window.removeEventListener("scroll", measure, { capture: true });
      window.removeEventListener("resize", measure);
    };
  }, [base, isEnabled]);

  return isEnabled ? { top: (step - 1) * STEP_PX, bottom: (step + 2) * STEP_PX + windowHeight } : undefined;
}
