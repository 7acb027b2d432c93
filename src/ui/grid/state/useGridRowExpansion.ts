import { useCallback, useLayoutEffect } from "react";
import { useWorkingState } from "./useGridStorage";

type Group = { label: string; depth: number };

/** Every group starts expanded; a collapse lasts while the table is mounted. */
export function useGridRowExpansion(storageKey: string) {
  const [expansions, setExpansions] = useWorkingState<Record<string, boolean>>("gridRowExpansion", storageKey);
  useLayoutEffect(() => setExpansions({}), [setExpansions]);

  return {
    // Inner groups of different parents may share a label; the table tells those apart itself.
    isGroupExpandedByDefault: useCallback(({ label, depth }: Group) => depth > 0 || expansions?.[label] !== false, [expansions]),
    onGroupExpansionChange: ({ label }: Group, isExpanded: boolean) => setExpansions((before) => ({ ...before, [label]: isExpanded })),
  };
}
