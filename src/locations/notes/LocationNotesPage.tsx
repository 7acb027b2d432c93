/*
 * Loads a location's summary into the query cache and shows its notes in an editable form. The
 * draft from `useNotesDraft` takes precedence over the stored notes, both as the form's default
 * and when saving. A save first compares a fresh read with the entered notes, then patches them,
 * and only then drops the draft and rereads the summary.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { LocationsActions } from "~/services/facades/LocationsActions";
import { queryClient } from "~/services/queryClient";
import { uncachedRecord } from "~/services/storedRecord";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormActions } from "~/ui/form/FormActions";
import { Notes } from "~/ui/notes/Notes";
import { type NotesContents, toNotesContents } from "~/ui/notes/notesDocument";
import { NOTES_CHANGED, useNotesDraft } from "~/ui/notes/useNotesDraft";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { PageContent } from "~/ui/page/PageContent";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useLocationIds } from "../useLocationIds";

const summaryKey = (locationId: string) => ["locationSummary", locationId];

const getSummary = async (locationId: string) => (await LocationsActions.summary({ locationId })).data;

/**
 * When the query holds no data, the updater returns undefined, and React Query then leaves the
 * cache as it is.
 */
const storedSummary = (locationId: string) =>
  uncachedRecord(`location summary ${locationId}`, () => getSummary(locationId), {
    // Only where the page is open: any other visit reads anew.
    show: (summary) => queryClient.setQueryData(summaryKey(locationId), (shown: unknown) => shown && summary),
  });

export function LocationNotesPage() {
  const { locationId } = useLocationIds();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [isUnchanged, setIsUnchanged] = useState(true);
  const [isSaving, setIsSaving] = useState(false);
  const stored = storedSummary(locationId);
  const summary = useQuery({
    queryKey: summaryKey(locationId),
    // Reopened during a save, the page would start from the notes of before, and its next save bring them back.
    queryFn: stored.read,
    // New notes replace the draft, so they are read on entry and after a save, never in the background.
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
    retry: false,
  });
  // Undefined while nothing has been read, but an empty string for a location without notes, so
  // the two cases stay distinct.
  const { draft, ...unsaved } = useNotesDraft(locationId, summary.data && (summary.data.notes ?? ""));

  async function save({ locationNotes }: { locationNotes?: string | NotesContents }) {
    // Anything but a contents object falls back to the draft. With neither at hand, nothing is
    // sent and the save resolves to undefined.
    const entered = typeof locationNotes === "object" ? locationNotes : draft;
    if (!entered) return;
    const edited = toNotesContents(entered);
    // Serialized once, so that the patch and the summary derived from it carry the same string.
    const notes = JSON.stringify(edited.ops);
    setIsSaving(true);
    try {
      // Not `stored.read`, which would show these in place of the own edit.
      const haveChanged = await unsaved.haveChanged(getSummary(locationId), edited);
      // Leaves before the patch, with the draft untouched; `finally` still ends the saving state.
      if (haveChanged) return void enqueueErrorSnackbar(NOTES_CHANGED, { autoHideDuration: 8000 });
      await stored.write(
        () => LocationsActions.patch({ locationId, locationNotes: notes }),
        (before) => ({ ...before, notes }),
      );
      unsaved.showStored();
      // By default `refetch` resolves even when the read fails, so a failed reread does not report
      // a completed save as an error.
      await summary.refetch();
      setIsUnchanged(true);
      enqueueSuccessSnackbar("The notes for this location have been updated.", { autoHideDuration: 4000 });
      // Only a completed save resolves to true; a conflict or a failure gives undefined.
      return true;
    } catch {
      enqueueErrorSnackbar("There was an error updating. Please try again.", { autoHideDuration: 8000 });
    } finally {
      setIsSaving(false);
    }
  }

  // An error counts only while there is no data. Once the notes have been shown, a failed reread
  // leaves the form in place.
  if (!summary.data && summary.isError) return <ReadFailure text="The notes could not be loaded." onReload={summary.refetch} />;
  if (!summary.data) return <LegacyProgress variant="horizontal" />;
  return (
    <PageContent
      onSubmit={save}
      footer={<FormActions showClose={false} rightAligned confirmButtonDisabled={isUnchanged && !draft} isLoading={isSaving} />}
    >
      {unsaved.banner}
      <Notes
        name="locationNotes"
        defaultValue={draft ?? summary.data.notes}
        onChange={unsaved.follow}
        setIsConfirmDisabled={setIsUnchanged}
      />
    </PageContent>
  );
}
