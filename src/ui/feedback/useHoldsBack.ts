import { useEffect, useState } from "react";

const PATIENCE_MS = 3000;

/**
 * Whether a part of the screen must still wait for a read that may push it down, under a finger that is already aiming.
 * Only the first answer is waited for, and not for long.
 */
export function useHoldsBack(isWaiting: boolean) {
  const [isOver, setIsOver] = useState(false);
  if (!isWaiting && !isOver) setIsOver(true);

  useEffect(() => {
    const timer = setTimeout(() => setIsOver(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  return !isOver;
}
