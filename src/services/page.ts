import { useEffect, useState } from "react";
import { flushSync } from "react-dom";

const pageEnd = new EventTarget();

/**
 * Loads the application anew, which empties every cache; at `path` when given, in place of the current history entry.
 * The browser lets the old page run until the new one arrives, so its screens are taken down first.
 */
export function reloadPage(path?: string) {
  pageEnd.dispatchEvent(new Event("end"));
  if (path !== undefined) history.replaceState(null, "", `#${path}`);
  location.reload();
}

/** For the root: true from `reloadPage` on, after which no screen may ask, poll or use up what is meant for the next page. */
export function useIsPageEnding() {
  const [isEnding, setIsEnding] = useState(false);
  useEffect(() => {
    const end = () => flushSync(() => setIsEnding(true));
    pageEnd.addEventListener("end", end);
    return () => pageEnd.removeEventListener("end", end);
  }, []);
  return isEnding;
}
