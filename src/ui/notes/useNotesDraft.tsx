import { useEffect, useRef, useState } from "react";
import { parseJson } from "~/services/json";
import { useUser } from "~/services/session/UserContext";
import { LocalStorageKey } from "~/services/storage/LocalStorageKey";
import { AlertBanner } from "../feedback/AlertBanner";
import { areSameNotes, type NotesContents } from "./notesDocument";

export const NOTES_CHANGED = "These notes have been changed since you opened them. Save again to replace them with yours.";

/** `start` is what was stored when the edit began. */
type Unsaved = NotesContents & { start?: string };

/**
 * Notes that have not been saved wait in the browser for the same user's next visit to the record: a touch on the next tab leaves
 * their page, and an expired session loads it anew. All tabs share them, so that signing out in one removes them everywhere.
 * `stored` is absent until it has been read.
 */
export function useNotesDraft(recordId: string, stored?: string) {
  const key = `unsavedNotes-${useUser().user?.userId}-${recordId}`;
  const [kept, setKept] = useState(() => parseJson<Unsaved>(localStorage.getItem(key)));
  const known = useRef<(string | NotesContents)[]>([]);
  const start = kept?.start ?? stored ?? "";

  // A page that is loaded anew during its save never hears that it has succeeded.
  const isStored = kept !== undefined && stored !== undefined && areSameNotes(kept, stored);
  const draft = kept && !isStored ? JSON.stringify({ ops: kept.ops }) : undefined;
  const forget = () => localStorage.removeItem(key);
  useEffect(() => {
    if (isStored) localStorage.removeItem(key);
  }, [isStored, key]);

  function showStored() {
    known.current = [];
    forget();
    setKept(undefined);
  }

  return {
    /** From the last visit. */
    draft,
    showStored,
    /**
     * Whether the stored notes have changed since the edit began. The user is then told, and the next save replaces them. What this
     * page has tried to save is no such change: only its answer may have been lost.
     */
    async haveChanged(read: Promise<{ notes?: string | null }>, edited: NotesContents) {
      const latest = (await read.catch(() => ({ notes: start }))).notes ?? "";
      const isKnown = [start, ...known.current].some((notes) => areSameNotes(notes, latest));
      known.current.push(latest, edited);
      return !isKnown;
    },
    /** Told after each change of the editor. */
    follow({ ops }: NotesContents, isUnchanged: boolean) {
      // Once the user has signed out, in this tab or another, nothing may be left behind.
      if (!localStorage.getItem(LocalStorageKey.accessToken)) return;
      if (isUnchanged && !draft) return forget();
      try {
        localStorage.setItem(key, JSON.stringify({ ops, start }));
      } catch {
        // Large pictures fill the browser's store. An older draft would be worse than none.
        forget();
      }
    },
    banner: (
      <AlertBanner
        open={Boolean(draft)}
        variant="warning"
        content="These notes have not been saved yet."
        actionText="Discard"
        onClick={showStored}
        sx={{ mb: 2 }}
      />
    ),
  };
}
