import { useEffect, useEffectEvent } from "react";
import { useLocation } from "react-router";

/** The grid restores its stored scroll position first. */
const SCROLL_DELAY_MS = 100;

type Options = { isReady: boolean; select(ids: string[]): void; scrollTo(id: string): void };

/** A link may name the devices to select and to scroll to: `state={{ preSelectedDeviceIds }}`. */
export function usePreSelection({ isReady, select, scrollTo }: Options) {
  const ids: unknown = useLocation().state?.preSelectedDeviceIds;
  const selectLatest = useEffectEvent(select);
  const scrollToLatest = useEffectEvent(scrollTo);

  useEffect(() => {
    if (!isReady || !Array.isArray(ids) || !ids.length) return;
    selectLatest(ids);
    const timer = setTimeout(() => scrollToLatest(ids[0]), SCROLL_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isReady, ids]);
}
