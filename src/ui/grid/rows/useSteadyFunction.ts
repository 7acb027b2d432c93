import { useCallback, useRef } from "react";

/** Callers write their functions in place; this one keeps its identity, so that they don't redraw every row. */
export function useSteadyFunction<Args extends unknown[], Result>(current: (...args: Args) => Result) {
  const latest = useRef(current);
  latest.current = current;
  return useCallback((...args: Args) => latest.current(...args), []);
}
