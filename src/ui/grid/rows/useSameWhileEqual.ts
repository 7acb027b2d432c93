import { useRef } from "react";
import { isSameData } from "~/services/isSameData";

/** A caller's model that is written in place must not sort and filter all rows again at every render. */
export function useSameWhileEqual<Value>(value: Value) {
  const kept = useRef(value);
  if (!isSameData(kept.current, value)) kept.current = value;
  return kept.current;
}
