import { useState } from "react";
import { useLocalStorage, useSessionStorage } from "~/services/storage/useStorage";
import type { GridFilterModel, GridState } from "../GridState";

type Kept<Value> = [value: Value | undefined, set: (next: Value | ((before: Value | undefined) => Value)) => void];

/** A grid without the key stores nothing: its choice lasts while it is mounted. */
function useStoredOrOwn<Value>([stored, store]: [...Kept<Value>, unknown], key: string): Kept<Value> {
  const own = useState<Value>();
  return key ? [stored, store] : own;
}

/** Outlives the visit. */
export function useLastingChoice<Value>(kind: "gridData" | "gridDensity" | "gridColumnSettings" | "gridGroupBy", key = "") {
  return useStoredOrOwn<Value>(useLocalStorage<Value | undefined>(`RDG-${kind}-${key}`, undefined), key);
}

/** Lives as long as the browser's tab. */
export function useWorkingState<Value>(kind: "gridFilter" | "gridRowExpansion", key = "") {
  return useStoredOrOwn<Value>(useSessionStorage<Value | undefined>(`RDG-${kind}-${key}`, undefined), key);
}

export const useStoredGridData = (name?: string) => useLastingChoice<GridState>("gridData", name);

/** A screen may write it to open a grid filtered, or read it to follow the grid's filter. */
export const useStoredGridFilter = (storageKey?: string) => useWorkingState<{ filterModel?: GridFilterModel }>("gridFilter", storageKey);
