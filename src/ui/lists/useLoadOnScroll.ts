import { useEffect, useEffectEvent, useRef, useState } from "react";

/** Runs `load` on any scroll in the page that `isAtEnd` accepts, one load at a time. Answers whether one is running. */
export function useLoadOnScroll(isAtEnd: (scrolled: EventTarget | null) => boolean, load: (() => unknown) | undefined): boolean {
  const [isLoading, setIsLoading] = useState(false);
  // Several scroll events may come before the next render.
  const isRunning = useRef(false);

  const loadAtEnd = useEffectEvent(async ({ target }: Event) => {
    if (!load || isRunning.current || !isAtEnd(target)) return;
    isRunning.current = true;
    setIsLoading(true);
    try {
      await load();
    } catch {
      // Telling the user is the list's business; the next scroll asks again.
    }
    isRunning.current = false;
    setIsLoading(false);
  });

  useEffect(() => {
    const listener = (event: Event) => loadAtEnd(event);
    document.addEventListener("scroll", listener, { capture: true, passive: true });
    return () => document.removeEventListener("scroll", listener, { capture: true });
  }, []);

  return isLoading;
}
