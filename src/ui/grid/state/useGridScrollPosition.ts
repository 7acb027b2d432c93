import { useEffect, useRef } from "react";
import { sessionJson } from "~/services/storage/useStorage";
import type { GridApiRef } from "../GridApi";
import type { GridScrollPosition } from "../GridState";

type Rows = { hasRows: boolean; isLoading: boolean };

export function useGridScrollPosition<Row>(apiRef: GridApiRef<Row>, storageKey: string | undefined, { hasRows, isLoading }: Rows) {
  const key = storageKey && `RDG-scrollPosition-${storageKey}`;
  const isRestored = useRef(false);

  // A screen may show its first rows while the rest is on its way; the place may lie beyond them.
  const isComplete = hasRows && !isLoading;
  useEffect(() => {
    const api = apiRef.current;
    if (!key || !api || !isComplete || isRestored.current) return;
    const timer = setTimeout(() => {
      const position = sessionJson.read<GridScrollPosition>(key);
      const hasUserMoved = api.getScrollPosition().top > 0;
      if (position && !hasUserMoved) api.scroll(position);
      isRestored.current = true;
    }, 1);
    return () => clearTimeout(timer);
  }, [apiRef, key, isComplete]);

  useEffect(() => {
    const api = apiRef.current;
    // A table without rows stands at the top, and must not store that over the user's place.
    if (!key || !api || !hasRows) return;
    const save = () => isRestored.current && sessionJson.write(key, api.getScrollPosition());
    // Phones close a page without "beforeunload".
    window.addEventListener("pagehide", save);
    return () => {
      window.removeEventListener("pagehide", save);
      save();
    };
  }, [apiRef, key, hasRows]);
}
