import { type SetStateAction, useCallback, useMemo, useRef, useSyncExternalStore } from "react";
import { parseJson } from "../json";

/** JSON values in one of the browser's stores. Whoever writes through it keeps every hook on the key in step. */
function jsonStore(area: () => Storage) {
  const listeners = new Set<() => void>();
  // What the browser refused to keep (store full or switched off) lives here until the page is left.
  const refused = new Map<string, string | null>();

  function readText(key: string) {
    if (refused.has(key)) return refused.get(key);
    try {
      return area().getItem(key);
    } catch {
      return null;
    }
  }

  function write(key: string, value: unknown) {
    const text = value === undefined ? null : JSON.stringify(value);
    try {
      if (text === null) area().removeItem(key);
      else area().setItem(key, text);
      refused.delete(key);
    } catch {
      refused.set(key, text);
    }
    for (const listener of listeners) listener();
  }

  function subscribe(listener: () => void) {
    listeners.add(listener);
    window.addEventListener("storage", listener);
    return () => {
      listeners.delete(listener);
      window.removeEventListener("storage", listener);
    };
  }

  return {
    readText,
    subscribe,
    write,
    read: <T>(key: string) => parseJson<T>(readText(key)),
    remove: (key: string) => write(key, undefined),
  };
}

export const localJson = jsonStore(() => localStorage);
export const sessionJson = jsonStore(() => sessionStorage);

type Stored<T> = [value: T, set: (next: SetStateAction<T>) => void, remove: () => void];

function useStored<T>(store: typeof localJson, key: string, initialValue: T): Stored<T> {
  const text = useSyncExternalStore(store.subscribe, () => store.readText(key));
  const stored = useMemo(() => parseJson<T>(text), [text]);

  // Callers write `[]` or `{}` in place; an equal default keeps its identity.
  const fallback = useRef(initialValue);
  if (JSON.stringify(fallback.current) !== JSON.stringify(initialValue)) fallback.current = initialValue;

  const set = useCallback(
    (next: SetStateAction<T>) => store.write(key, next instanceof Function ? next(store.read<T>(key) ?? fallback.current) : next),
    [store, key],
  );
  const remove = useCallback(() => store.remove(key), [store, key]);
  return [stored ?? fallback.current, set, remove];
}

/** Like `useState`, kept as JSON in local storage. Nothing is written until the setter is called. */
export const useLocalStorage = <T>(key: string, initialValue: T) => useStored(localJson, key, initialValue);

/** Like `useState`, kept as JSON for this tab. Nothing is written until the setter is called. */
export const useSessionStorage = <T>(key: string, initialValue: T) => useStored(sessionJson, key, initialValue);
