import { useEffect, useState } from "react";
import { flushSync } from "react-dom";

const pageEnd = new EventTarget();

/** Longer than it takes to hand what is left to send to the browser. */
const CLOSING_MS = 200;
let closedAt = Number.NEGATIVE_INFINITY;
const noteClosing = () => {
  closedAt = performance.now();
};
const noteReturn = () => {
  closedAt = Number.NEGATIVE_INFINITY;
};
// Code of the local service reads this file too, where there is no page.
globalThis.addEventListener?.("pagehide", noteClosing);
globalThis.addEventListener?.("pageshow", noteReturn);

/** The page may be gone before an answer comes: what is sent has to outlive it, and can't wait for a read. */
export const isPageClosing = () => performance.now() - closedAt < CLOSING_MS;

/** Tells when the page is reloaded or closed, or put away: a phone may then close it without a word. */
export function onPageClosing(listener: () => void) {
  const hide = () => document.visibilityState === "hidden" && listener();
  window.addEventListener("pagehide", listener);
  document.addEventListener("visibilitychange", hide);
  return () => {
    window.removeEventListener("pagehide", listener);
    document.removeEventListener("visibilitychange", hide);
  };
}

/** Does the work after a wait, or when the page is closed before. Leaving the screen changes nothing. */
export function doLater(work: () => void, waitMs: number) {
  const stopListening = onPageClosing(finish);
  const timer = setTimeout(finish, waitMs);
  function finish() {
    clearTimeout(timer);
    stopListening();
    work();
  }
}

/**
 * Loads the application anew, which empties every cache; at `path` when given, in place of the current history entry.
 * The browser lets the old page run until the new one arrives, so its screens are taken down first.
 */
export function reloadPage(path?: string) {
  pageEnd.dispatchEvent(new Event("end"));
  noteClosing();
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
