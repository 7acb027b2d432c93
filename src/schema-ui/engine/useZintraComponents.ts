/*
 * Gathers the component records that the modules under `../components` export by default and gives
 * them to React as a list. The hook loads them after mounting, passes each through `mapRecord` and
 * keeps the result in its state.
 */
import { useEffect, useEffectEvent, useState } from "react";
import type { ZintraComponentRecord } from "./ZintraComponentRecord";

type Modules = Record<string, () => Promise<{ default?: unknown }>>;

const MODULES: Modules = import.meta.glob<{ default?: unknown }>(["../components/**/*.tsx", "!**/*.test.tsx"]);

/** All load side by side and are listed in the table's order. One that fails costs only itself. */
export async function loadComponents(modules: Modules) {
  const loaded = await Promise.all(Object.values(modules).map((load) => load().catch(() => undefined)));
  return Object.keys(modules).flatMap((key, index) => {
    const exported = loaded[index]?.default;
    // A default export that is a function is left out without a message. Anything else that lacks
    // a name or a component, a failed load included, is reported.
    if (typeof exported === "function") return [];
    const record = exported as ZintraComponentRecord | undefined;
    if (record?.name && record.component) return [record];
    console.error(`Failed to load component: ${key}`);
    return [];
  });
}

/** Null until the list is loaded. */
export function useZintraComponents(mapRecord = (record: ZintraComponentRecord) => record) {
  const [components, setComponents] = useState<ZintraComponentRecord[] | null>(null);
  // Reads the latest `mapRecord`, so the effect need not run again when a caller passes a new
  // function.
  const take = useEffectEvent((records: ZintraComponentRecord[]) => setComponents(records.map(mapRecord)));

  useEffect(() => {
    let isWanted = true;
    loadComponents(MODULES)
      .then((records) => isWanted && take(records))
      .catch((error) => console.error(`Failed to load components: ${error}`));
    // An answer that arrives after unmounting is dropped.
    return () => {
      isWanted = false;
    };
  }, []);

  return components;
}
