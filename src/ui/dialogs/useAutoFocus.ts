import { useEffect, useRef } from "react";

/**
 * Focuses the element as soon as `isWanted` holds. React's own `autoFocus` comes too early for a dialog:
 * the menu or dialog that is closing at that moment hands the focus back to its opener afterwards.
 */
export function useAutoFocus<Target extends HTMLElement>(isWanted = true) {
  const target = useRef<Target>(null);
  useEffect(() => {
    if (isWanted) target.current?.focus();
  }, [isWanted]);
  return target;
}
