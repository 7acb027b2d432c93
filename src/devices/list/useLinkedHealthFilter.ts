import { useEffect } from "react";
import { useLocation, useNavigationType } from "react-router";
import { useStoredGridFilter } from "~/ui/grid/state/useGridStorage";
import { buildHealthFilterModel } from "~/ui/grid/status/buildHealthFilterModel";

type LinkState = { sortValue?: string; monitored?: boolean; degraded?: boolean };

function linkedHealth({ sortValue, monitored, degraded }: LinkState) {
  if (degraded) return "limited";
  if (monitored && sortValue === "notify:desc") return "critical";
  return monitored && sortValue === "notify:asc" ? "healthy" : undefined;
}

/** The dashboard's health tiles open the list filtered to what they counted; its other tiles open it without that filter. */
export function useLinkedHealthFilter(storageKey: string) {
  const state: LinkState | null = useLocation().state;
  // Back leads to the list as it was left, and the user may have removed the filter.
  const isReturn = useNavigationType() === "POP";
  const [, setStored] = useStoredGridFilter(storageKey);

  useEffect(() => {
    if (isReturn || state?.sortValue === undefined) return;
    setStored((before) => ({ ...before, filterModel: buildHealthFilterModel(linkedHealth(state), true, false, before?.filterModel) }));
  }, [state, isReturn, setStored]);
}
