import { useState } from "react";

/** What is drawn on the picture: the stored state until the first edit, and from then on a draft that no read replaces. */
export function useDraft<State>(stored: State) {
  const [draft, setDraft] = useState<State>();
  const [isSaving, setIsSaving] = useState(false);
  return {
    shown: draft ?? stored,
    isEdited: draft !== undefined,
    isSaving,
    edit: (change: (state: State) => State) => setDraft((last) => change(last ?? stored)),
    discard: () => setDraft(undefined),
    /** A successful save ends the draft, unless more was drawn while it ran. */
    async save(write: () => Promise<boolean>) {
      setIsSaving(true);
      const isSaved = await write();
      setIsSaving(false);
      if (isSaved) setDraft((last) => (last === draft ? undefined : last));
      return isSaved;
    },
  };
}
