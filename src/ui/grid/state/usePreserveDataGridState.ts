import { useEffect } from "react";
import { localJson } from "~/services/storage/useStorage";
import type { GridApiRef } from "../GridApi";

const changes = ["columnVisibilityModelChange", "columnWidthChange", "columnOrderChange", "sortModelChange", "filterModelChange"] as const;

/** @unlinked The screens call `localJson` itself. */
export const writeJsonToLocalStorage = localJson.write;

/** Keeps a bare table's whole state under one key, beside whatever else the screen stores in that object. */
export function usePreserveDataGridState<Row>(apiRef: GridApiRef<Row>, storageKey: string | undefined) {
  useEffect(() => {
    const api = apiRef.current;
    if (!api || !storageKey) return;
    const save = () => localJson.write(storageKey, { ...localJson.read<object>(storageKey), ...api.exportState() });
    const unsubscribers = changes.map((event) => api.subscribeEvent(event, save));
    return () => {
      for (const unsubscribe of unsubscribers) unsubscribe();
    };
  }, [apiRef, storageKey]);
}
