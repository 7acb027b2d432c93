/*
 * Keeps a queue of snackbars in state and shows the oldest three of them. `enqueue` appends an
 * entry, `LiveEntry` runs its timer, and the expiry removes it, which lets the next one move up.
 * Entries that wait are not mounted, so their time has not begun.
 */
import Stack from "@mui/material/Stack";
import { createContext, type ReactNode, useCallback, useEffect, useMemo, useRef, useState } from "react";
import { SNACKBAR_TOP, SnackbarMessage } from "./SnackbarMessage";

export type SnackbarConfig = {
  content: ReactNode;
  color?: "danger" | "success" | "warning" | "info";
  /** Milliseconds on screen, 3000 unless given; 0 keeps it there. */
  lifespan?: number;
  position?: "top-right";
};

type Entry = SnackbarConfig & { id: number };

/**
 * An entry with a lifespan of 0 holds one of these places for good, which leaves two for the
 * others.
 */
const MOST_LIVE = 3;

const placement = {
  position: "fixed",
  top: SNACKBAR_TOP,
  mt: "6px",
  right: 20,
  ml: "20px",
  zIndex: "snackbar",
  // The host's snackbars use the same corner; meanwhile these stand at the bottom, clear of the phone's navigation bar.
  "body:has(.notistack-SnackbarContainer) &": { top: "auto", bottom: "calc(76px + env(safe-area-inset-bottom))" },
} as const;

/** The older kit's snackbars. New code takes `useSnackbar`. */
export const SnackbarQueueContext = createContext<{ enqueue: (config?: SnackbarConfig) => void }>({ enqueue: () => {} });

export function SnackbarQueueProvider({ children }: { children: ReactNode }) {
  const [entries, setEntries] = useState<Entry[]>([]);
  const nextId = useRef(1);
  // Must stay the same function between renders: it is a dependency of the timer's effect, and a
  // new one would start every running timer afresh.
  const clear = useCallback((id: number) => setEntries((all) => all.filter((entry) => entry.id !== id)), []);
  // The value never changes, so components that only enqueue are not rendered again when a
  // snackbar comes or goes.
  const queue = useMemo(
    () => ({
      enqueue(config?: SnackbarConfig) {
        if (!config) return;
        // Numbers are not used twice, so two entries with equal content still have their own keys
        // and timers.
        const id = nextId.current++;
        setEntries((all) => [...all, { ...config, id }]);
      },
    }),
    [],
  );

  return (
    <SnackbarQueueContext value={queue}>
      {children}
      {entries.length > 0 && (
        <Stack spacing={2} sx={placement}>
          {entries.slice(0, MOST_LIVE).map((entry) => (
            <LiveEntry key={entry.id} entry={entry} onExpired={clear} />
          ))}
        </Stack>
      )}
    </SnackbarQueueContext>
  );
}

function LiveEntry({
  entry: { id, content, color = "info", lifespan = 3000 },
  onExpired,
}: {
  entry: Entry;
  onExpired: (id: number) => void;
}) {
  useEffect(() => {
    // Only an explicit 0 gets here; a lifespan left out has already become 3000.
    if (lifespan === 0) return;
    const timer = setTimeout(() => onExpired(id), lifespan);
    return () => clearTimeout(timer);
  }, [id, lifespan, onExpired]);

  // The alert calls its red severity "error", so "danger" is translated.
  return <SnackbarMessage severity={color === "danger" ? "error" : color}>{content}</SnackbarMessage>;
}
