import { useEffect, useRef } from "react";
import { sessionJson } from "~/services/storage/useStorage";
import type { GridApiRef } from "../GridApi";
import type { GridScrollPosition } from "../GridState";

export function useGridScrollPosition<Row>(apiRef: GridApiRef<Row>, storageKey: string | undefined, hasRows: boolean) {
  const key = storageKey && `RDG-scrollPosition-${storageKey}`;
  const isRestored = useRef(false);

  useEffect(() => {
    const api = apiRef.current;
    // A table without rows stands at the top, and must not store that over the user's place.
    if (!key || !api || !hasRows) return;

    const timer = setTimeout(() => {
      const position = !isRestored.current && sessionJson.read<GridScrollPosition>(key);
      if (position) api.scroll(position);
      isRestored.current = true;
    }, 1);
    const save = () => isRestored.current && sessionJson.write(key, api.getScrollPosition());

    // Phones close a page without "beforeunload".
    window.addEventListener("pagehide", save);
    return () => {
      clearTimeout(timer);
      window.removeEventListener("pagehide", save);
      save();
    };
  }, [apiRef, key, hasRows]);
}
