import { useEffectEvent, useLayoutEffect, useRef } from "react";
import { useLocation } from "react-router";

/** Calls `onChange` when the path changes, before the effects of the next page run. Query and hash do not count. */
export function usePathChange(onChange: () => void) {
  const { pathname } = useLocation();
  const known = useRef(pathname);
  const tell = useEffectEvent(onChange);

  useLayoutEffect(() => {
    if (known.current === pathname) return;
    known.current = pathname;
    tell();
  }, [pathname]);
}
