import { useState } from "react";

/**
 * What a control shows: the value last read, or the user's own. A read that only brings back what was set here does not type over
 * them. An own value whose command turns out to be refused gives way to the one read.
 */
export function useOwnValue<Value>(read: Value) {
  const [own, setOwn] = useState<{ value: Value }>();
  // Oldest first: the value last read, and those set here since.
  const [known, setKnown] = useState([read]);
  const isNews = !known.includes(read);
  if (isNews || (known.length > 1 && read === known.at(-1))) {
    setKnown([read]);
    setOwn(undefined);
  }

  async function set(value: Value, isAccepted?: Promise<boolean>) {
    const next = { value };
    setOwn(next);
    setKnown((values) => [...values, value]);
    if ((await isAccepted) === false) setOwn((latest) => (latest === next ? undefined : latest));
  }
  return [own && !isNews ? own.value : read, set] as const;
}
