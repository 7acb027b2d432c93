import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { LocationsActions } from "~/services/facades/LocationsActions";
import { FormActions } from "~/ui/form/FormActions";
import { LegacyProgress } from "~/ui/legacy/LegacyProgress";
import { Notes } from "~/ui/notes/Notes";
import type { NotesContents } from "~/ui/notes/notesDocument";
import { PageContent } from "~/ui/page/PageContent";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useLocationIds } from "../useLocationIds";

export function LocationNotesPage() {
  const { locationId } = useLocationIds();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [isUnchanged, setIsUnchanged] = useState(true);
  const [isSaving, setIsSaving] = useState(false);
  const summary = useQuery({
    queryKey: ["locationSummary", locationId],
    queryFn: async () => (await LocationsActions.summary({ locationId })).data,
    // New notes replace the draft, so they are read on entry and after a save, never in the background.
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
    retry: false,
  });

  async function save({ locationNotes }: { locationNotes?: string | NotesContents }) {
    if (typeof locationNotes !== "object") return;
    setIsSaving(true);
    try {
      await LocationsActions.patch({ locationId, locationNotes: JSON.stringify(locationNotes.ops) });
      await summary.refetch({ throwOnError: true });
      setIsUnchanged(true);
      enqueueSuccessSnackbar("The notes for this location have been updated.", { autoHideDuration: 4000 });
    } catch {
      enqueueErrorSnackbar("There was an error updating. Please try again.", { autoHideDuration: 8000 });
    } finally {
      setIsSaving(false);
    }
  }

  if (!summary.data) return <LegacyProgress variant="horizontal" />;
  return (
    <PageContent
      onSubmit={save}
      footer={<FormActions showClose={false} rightAligned confirmButtonDisabled={isUnchanged} isLoading={isSaving} />}
    >
      {/* What was typed during a save would be lost when the saved notes come back. */}
      <div inert={isSaving}>
        <Notes name="locationNotes" defaultValue={summary.data.notes} setIsConfirmDisabled={setIsUnchanged} />
      </div>
    </PageContent>
  );
}
