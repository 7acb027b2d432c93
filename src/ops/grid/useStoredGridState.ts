import { useEffect, useEffectEvent, useRef } from "react";
import { useLocalStorage } from "~/services/storage/useStorage";
import type { GridApi, GridApiRef } from "~/ui/grid/GridApi";
import type { GridScrollPosition, GridState } from "~/ui/grid/GridState";

type StoredState = GridState & { scrollPosition?: GridScrollPosition };

/** Stores the grid's state when the page is left, and answers the state to start with. Rows that are read again undo nothing. */
export function useStoredGridState<Row>(apiRef: GridApiRef<Row>, name: string, hasRows: boolean) {
  const [stored, store] = useLocalStorage<StoredState | undefined>(`datagrid-state-${name}`, undefined);
  // Until then the grid stands at the top, and must not store that over the user's place.
  const isRestored = useRef(false);

  useEffect(() => apiRef.current?.restoreState(stored ?? {}), [apiRef, stored]);

  const restorePlace = useEffectEvent(() => {
    if (stored?.scrollPosition) apiRef.current?.scroll(stored.scrollPosition);
    isRestored.current = true;
  });
  useEffect(() => {
    if (!hasRows || isRestored.current) return;
    const timer = setTimeout(restorePlace);
    return () => clearTimeout(timer);
  }, [hasRows]);

  const save = useEffectEvent((api: GridApi<Row>) => {
    const scrollPosition = isRestored.current ? api.getScrollPosition() : stored?.scrollPosition;
    if (hasRows) store({ ...api.exportState(), scrollPosition });
  });
  useEffect(() => {
    const api = apiRef.current;
    if (!api) return;
    const leave = () => save(api);
    // Phones close a page without "beforeunload".
    window.addEventListener("pagehide", leave);
    return () => {
      window.removeEventListener("pagehide", leave);
      leave();
    };
  }, [apiRef]);

  return stored;
}
