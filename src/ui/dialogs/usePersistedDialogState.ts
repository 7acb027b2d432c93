import { type SetStateAction, useMemo, useRef, useState } from "react";
import { parseJson } from "~/services/json";
import { useSuspendedPanning } from "./useSuspendedPanning";

type Metadata = Record<string, unknown>;
type DialogState<Data> = { isOpen: boolean; data: Data | undefined; loading: boolean; metadata: Metadata };

type Options = {
  /** For a dialog whose work dies with the page: it would otherwise come back busy for ever. */
  restoreIdle?: boolean;
};

const entriesOf = (key: string) => ({ open: `dialog-${key}`, data: `dialog-data-${key}`, metadata: `dialog-metadata-${key}` });

function restore<Data>(key: string, initial: DialogState<Data>, { restoreIdle }: Options): DialogState<Data> {
  const entries = entriesOf(key);
  try {
    if (localStorage.getItem(entries.open) !== "open") return initial;
    const data = parseJson<Data>(localStorage.getItem(entries.data));
    const { loading, ...metadata } = parseJson<Metadata>(localStorage.getItem(entries.metadata)) ?? {};
    return { isOpen: true, data: data === undefined ? initial.data : data, loading: loading === true && !restoreIdle, metadata };
  } catch {
    return initial;
  }
}

function persist(key: string, { isOpen, data, loading, metadata }: DialogState<unknown>) {
  const entries = entriesOf(key);
  try {
    for (const entry of Object.values(entries)) localStorage.removeItem(entry);
    if (!isOpen) return;
    if (data !== undefined) localStorage.setItem(entries.data, JSON.stringify(data));
    localStorage.setItem(entries.metadata, JSON.stringify({ ...metadata, loading }));
    // Last, so that a full store never brings a dialog back without its data.
    localStorage.setItem(entries.open, "open");
  } catch {
    // The dialog then lives in memory only.
  }
}

const resolve = <Value>(next: SetStateAction<Value>, current: Value) => (next instanceof Function ? next(current) : next);

/** The state of a dialog that, given a key, is open again after a reload. The key is looked up once, on mounting. */
export function usePersistedDialogState<Data>(startsOpen = false, key?: string, initialData?: Data, options: Options = {}) {
  const [state, setState] = useState(() => {
    const initial = { isOpen: startsOpen, data: initialData, loading: false, metadata: {} };
    return key ? restore(key, initial, options) : initial;
  });
  // Operations also run several to an event, and after their screen has been left.
  const latest = useRef(state);
  const [wasOpenedHere, setWasOpenedHere] = useState(false);
  useSuspendedPanning(state.isOpen && wasOpenedHere);

  const operations = useMemo(() => {
    function change(changes: Partial<DialogState<Data>>) {
      latest.current = { ...latest.current, ...changes };
      setState(latest.current);
      if (key) persist(key, latest.current);
    }

    function open(data?: Data) {
      setWasOpenedHere(true);
      change({ isOpen: true, ...(data !== undefined && { data }) });
    }

    return {
      open,
      close: () => change({ isOpen: false, loading: false }),
      toggle: () => (latest.current.isOpen ? change({ isOpen: false }) : open()),
      updateData: (next: SetStateAction<Data | undefined>) => change({ data: resolve(next, latest.current.data) }),
      setLoading: (loading: boolean) => change({ loading }),
      updateMetadata: (next: SetStateAction<Metadata>) => change({ metadata: resolve(next, latest.current.metadata) }),
    };
  }, [key]);

  return { ...state, ...operations };
}
