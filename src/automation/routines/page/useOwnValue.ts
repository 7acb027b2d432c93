import { useState } from "react";

/** What a field shows: the value last read, or the user's own. A read that only brings back what was set here does not type over them. */
export function useOwnValue<Value>(read: Value) {
  const [shown, setShown] = useState(read);
  // Oldest first: the value last read, and those set here since.
  const [known, setKnown] = useState([read]);
  const isNews = !known.includes(read);
  if (isNews) setShown(read);
  if (isNews || (known.length > 1 && read === known.at(-1))) setKnown([read]);

  function set(next: Value) {
    setShown(next);
    setKnown((values) => [...values, next]);
  }
  return [isNews ? read : shown, set] as const;
}
