import { useEffect, useRef, useState } from "react";
import { parseJson } from "~/services/json";
import { orAtClosing } from "~/services/page";
import { useUser } from "~/services/session/UserContext";
import { AlertBanner } from "../feedback/AlertBanner";
import { areSameNotes, besideOthersEdits, type NotesContents, toNotesContents } from "./notesDocument";

type Try = { edited: NotesContents; sent: NotesContents };

/** An edit, what it began with, and the earlier tries to store it. */
type Unsaved = NotesContents & { start?: string; tries?: Try[] };

function besideStored({ ops, start, tries = [] }: Unsaved, stored: string) {
  // The answer to that try was lost: what looks like somebody else's is the own edit of then.
  const own = tries.find(({ sent }) => areSameNotes(sent, stored));
  return besideOthersEdits({ ops }, own ? JSON.stringify(own.edited) : (start ?? stored), stored);
}

/**
 * Notes that have not been saved wait in this tab for the same user's next visit to the record: a touch on the next tab leaves
 * their page, and an expired session loads it anew. `stored` is absent until it has been read.
 */
export function useNotesDraft(recordId: string, stored?: string) {
  const key = `unsavedNotes-${useUser().user?.userId}-${recordId}`;
  const [kept, setKept] = useState(() => sessionStorage.getItem(key));
  const tries = useRef<Try[]>([]);

  const merged =
    kept === null || stored === undefined ? undefined : besideStored({ ...parseJson<Unsaved>(kept), ...toNotesContents(kept) }, stored);
  // A page that is loaded anew during its save never hears that it has succeeded.
  const isStored = merged !== undefined && areSameNotes(merged, stored ?? "");
  const draft = merged && !isStored ? JSON.stringify(merged) : undefined;
  const forget = () => sessionStorage.removeItem(key);
  useEffect(() => {
    if (isStored) sessionStorage.removeItem(key);
  }, [isStored, key]);

  function keep(unsaved: Unsaved) {
    try {
      sessionStorage.setItem(key, JSON.stringify(unsaved));
    } catch {
      // Large pictures fill the browser's store. An older draft would be worse than none.
      forget();
    }
  }

  /** What to store of an edit: it keeps what somebody else has written since. It waits here until it is stored. */
  async function toStore(edited: NotesContents, readLatest: () => Promise<{ notes?: string | null }>) {
    const asRead = () => ({ notes: stored });
    const latest = (await orAtClosing(readLatest(), asRead).catch(asRead)).notes ?? "";
    const sent = besideStored({ ...edited, start: stored, tries: tries.current }, latest);
    tries.current.push({ edited, sent });
    keep({ ...sent, start: latest });
    return sent;
  }

  function showStored() {
    tries.current = [];
    forget();
    setKept(null);
  }

  return {
    /** From the last visit, beside what has been stored since. */
    draft,
    toStore,
    showStored,
    /** Told after each change of the editor. */
    follow(contents: NotesContents, isUnchanged: boolean) {
      if (isUnchanged && !draft) forget();
      else keep({ ...contents, start: stored, tries: tries.current });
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
