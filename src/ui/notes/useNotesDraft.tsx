import { useState } from "react";
import { useUser } from "~/services/session/UserContext";
import { AlertBanner } from "../feedback/AlertBanner";
import type { NotesContents } from "./notesDocument";

/**
 * Notes that have not been saved wait in this tab for the same user's next visit to the record: a touch on the next tab leaves
 * their page, and an expired session loads it anew.
 */
export function useNotesDraft(recordId: string) {
  const key = `unsavedNotes-${useUser().user?.userId}-${recordId}`;
  const [draft, setDraft] = useState(() => sessionStorage.getItem(key) ?? undefined);
  const forget = () => sessionStorage.removeItem(key);

  function keep(notes: string) {
    try {
      sessionStorage.setItem(key, notes);
    } catch {
      // Large pictures fill the browser's store. An older draft would be worse than none.
      forget();
    }
  }

  function showStored() {
    forget();
    setDraft(undefined);
  }

  return {
    /** From the last visit. */
    draft,
    keep,
    forget,
    showStored,
    /** Told after each change of the editor. */
    follow({ ops }: NotesContents, isUnchanged: boolean) {
      if (isUnchanged && !draft) forget();
      else keep(JSON.stringify(ops));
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
