import { useEffect, useReducer } from "react";
import { restOfWait } from "~/services/storage/restOfWait";
import { useSessionStorage } from "~/services/storage/useStorage";

/** No wait here is longer. */
const LONGEST_MS = 60_000;

/** The time that a router needs to apply a change. Its end is stored, so that a reload goes on waiting. */
export function useDeviceBusyTimer(deviceId: string) {
  const [busyUntil, setBusyUntil] = useSessionStorage(`${deviceId}-busyTimeEnd`, 0);
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const remainingMs = restOfWait(busyUntil - LONGEST_MS, LONGEST_MS);

  useEffect(() => {
    if (remainingMs === 0) return;
    const timer = setTimeout(redraw, remainingMs);
    return () => clearTimeout(timer);
  });

  return {
    isLoading: remainingMs > 0,
    startWait: (seconds = 30) => setBusyUntil((end) => Math.max(end, Date.now() + seconds * 1000)),
  };
}
