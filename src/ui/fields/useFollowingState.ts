import { useState } from "react";

/** State that starts as `given` and starts over whenever that changes. A list written anew with the same members is no change. */
export function useFollowingState<T>(given: T) {
  const [state, setState] = useState(given);
  const [followed, setFollowed] = useState(given);
  if (!isSame(followed, given)) {
    setFollowed(given);
    setState(given);
    return [given, setState] as const;
  }
  return [state, setState] as const;
}

function isSame(a: unknown, b: unknown) {
  if (Array.isArray(a) && Array.isArray(b)) return a.length === b.length && a.every((member, index) => member === b[index]);
  return Object.is(a, b);
}
