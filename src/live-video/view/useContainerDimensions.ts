import { type RefObject, useEffect, useState } from "react";

export type Dimensions = { width: number; height: number };

const REMEASURE_AFTER_MS = 100;
const SETTLED_AFTER_MS = 200;

/** The container's width with the height of a 4:3 picture. `loading` is true until it is measured, and during a resize. */
export function useContainerDimensions({ parentRef }: { parentRef: RefObject<HTMLElement | null> }) {
  const [dimensions, setDimensions] = useState<Dimensions>({ width: 0, height: 0 });
  const [loading, setLoading] = useState(true);

  useEffect(() => {
    let timers: ReturnType<typeof setTimeout>[] = [];
    let displayTurn = 0;

    function measure() {
      if (!parentRef.current) return;
      const width = parentRef.current.offsetWidth;
      if (width > 0) setDimensions((last) => (last.width === width ? last : { width, height: width * 0.75 }));
      setLoading(false);
    }

    function cancel() {
      for (const timer of timers) clearTimeout(timer);
      cancelAnimationFrame(displayTurn);
    }

    function measureLater() {
      cancel();
      timers = [
        setTimeout(() => {
          displayTurn = requestAnimationFrame(measure);
        }, REMEASURE_AFTER_MS),
        setTimeout(() => setLoading(false), SETTLED_AFTER_MS),
      ];
    }

    let windowWidth = window.innerWidth;
    function startResize({ type }: Event) {
      // A phone's window changes its height with every scroll and for the keyboard; the picture depends on the width alone.
      if (type === "resize" && window.innerWidth === windowWidth) return;
      windowWidth = window.innerWidth;
      setLoading(true);
      measureLater();
    }

    measure();
    // The menu and the page's scroll bar change the container while the window stays as it is.
    const observer = new ResizeObserver(measureLater);
    if (parentRef.current) observer.observe(parentRef.current);
    window.addEventListener("resize", startResize);
    window.addEventListener("orientationchange", startResize);
    return () => {
      cancel();
      observer.disconnect();
      window.removeEventListener("resize", startResize);
      window.removeEventListener("orientationchange", startResize);
    };
  }, [parentRef]);

  return { dimensions, loading, setDimensions, setLoading };
}
