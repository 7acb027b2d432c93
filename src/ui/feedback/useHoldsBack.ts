import { useEffect, useState } from "react";

const PATIENCE_MS = 3000;

/**
 * Whether what stands below a notice must still wait for it: drawn earlier, it would be pushed down under the user's finger.
 * Only the first answer is waited for, and not for long.
 */
export function useHoldsBack(isNoticeAwaited: boolean) {
  const [isOver, setIsOver] = useState(false);
  if (!isNoticeAwaited && !isOver) setIsOver(true);

  useEffect(() => {
    const timer = setTimeout(() => setIsOver(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  return !isOver;
}
