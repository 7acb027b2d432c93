/*
 * Runs one editing session over a family's access points. A fresh read is turned into drafts,
 * which fill the form and are also kept in opened as the starting values for collectEdits. Saving
 * first checks the edits against the items on screen, then asks for confirmation, and reads the
 * items again for the edits that are sent.
 */
import { useState } from "react";
import type { UseFormReturn } from "react-hook-form";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { APPLY_QUESTION } from "../site/siteCommands";
import type { WirelessFamily } from "../site/WirelessFamily";
import { nameOf } from "./AccessPointItem";
import { type AccessPointDraft, type AccessPointsFormValues, toDraft } from "./AccessPointsFormValues";
import { collectEdits, isIncomplete } from "./save/AccessPointEdit";
import { useSaveAccessPoints } from "./save/useSaveAccessPoints";
import type { AccessPointsSectionState } from "./useAccessPointsSection";

/** From "Edit Access Points" to Save or Cancel. */
export function useAccessPointsEditing(
  section: AccessPointsSectionState,
  form: UseFormReturn<AccessPointsFormValues>,
  family: WirelessFamily,
) {
  const { accessPointsItems, channelOptimizationMode, setIsEditing } = section;
  const { open } = useDialog();
  const { enqueueErrorSnackbar } = useSnackbar();
  const reading = useCommand();
  const { save, isSaving } = useSaveAccessPoints(section.locationId);
  const [opened, setOpened] = useState<AccessPointDraft[]>([]);

  // Opens and closes the editor alike: an empty array ends editing, so a family without access
  // points never enters it.
  function editDrafts(data: AccessPointDraft[]) {
    // The reset replaces the form's values, so the search is read first and put back.
    const filter = form.getValues("filter");
    form.reset({ data, deviceFamily: family, filter, radioToggle: "24g", orbOptimizationMode: channelOptimizationMode });
    setOpened(data);
    setIsEditing(data.length > 0);
  }

  const startEditing = () =>
    reading.run({
      send: async () => editDrafts((await section.readItems(family)).map(toDraft)),
      failure: "The settings of the Access Points could not be read. Please try again.",
    });

  // Resolves to undefined when an entry is incomplete or the question is declined, otherwise to
  // the answer of save.
  async function handleUpdate({ data }: AccessPointsFormValues) {
    // The form itself checks only the cards that are drawn.
    const incomplete = collectEdits(accessPointsItems, data, opened).find((edit) => isIncomplete(edit, channelOptimizationMode));
    if (incomplete) return void enqueueErrorSnackbar(`Please correct the settings of ${nameOf(incomplete.item)}.`);

    if (!(await isConfirmed(open({ variant: "confirm", v2: true, ...APPLY_QUESTION })))) return;
    // Every access point of the family is written, also those that a colleague has changed since the editor opened.
    const readEdits = async () => collectEdits(await section.readItems(family), data, opened);
    // readEdits is handed over uncalled, so the second read runs inside the save command. After a
    // failed save the drafts stay in the form for another try.
    const isSaved = await save(family, readEdits);
    if (isSaved) editDrafts([]);
    return isSaved;
  }

  return {
    /** The form's entries, as they were at first. */
    opened,
    isStarting: reading.isBusy,
    isUpdatingAccessPoints: isSaving,
    startEditing,
    cancelEditing: () => editDrafts([]),
    handleUpdate,
  };
}
