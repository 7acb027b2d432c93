/*
 * Loads a device's stored notes, lets the user edit them as a draft and writes them back as a JSON
 * document. Editing starts from the draft if there is one, else from what was last saved here,
 * else from the record. A save first compares with a new read of the device, then writes, then
 * lets go of the draft.
 */
import Typography from "@mui/material/Typography";
import { use, useState } from "react";
import { getDeviceDetails } from "~/services/devices/deviceDetails";
import { usePutDevicesV1Mutation } from "~/services/slices/deviceChanges.slice";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { Notes } from "~/ui/notes/Notes";
import { type NotesContents, toNotesContents } from "~/ui/notes/notesDocument";
import { NOTES_CHANGED, useNotesDraft } from "~/ui/notes/useNotesDraft";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { PageContent } from "~/ui/page/PageContent";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { TabsContext } from "~/ui/tabs/TabsContext";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { storedDeviceDetails } from "../record/storedDeviceDetails";
import type { WidgetProps } from "../WidgetProps";

export default function DeviceNotesWidget({ deviceId }: Pick<WidgetProps, "deviceId">) {
  // The key gives each device its own state, so the saved text and cancel count of one can't turn
  // up under the next.
  return <DeviceNotes key={deviceId} deviceId={deviceId} />;
}

function DeviceNotes({ deviceId }: { deviceId: string }) {
  const record = storedDeviceDetails(deviceId);
  const stored = useFreshRead(record.read);
  const [putDevice] = usePutDevicesV1Mutation();
  const { goToPreviousTab } = use(TabsContext);
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  const [saved, setSaved] = useState<string>();
  // Stays undefined until the record has loaded; a record without notes gives "". Text saved here
  // goes before the record, which can still hold the older notes.
  const start = stored.currentData && (saved ?? stored.currentData.notes ?? "");
  const { draft, ...unsaved } = useNotesDraft(deviceId, start);
  const [cancelCount, setCancelCount] = useState(0);

  async function save(values: { notes?: string | NotesContents }) {
    // Only a save that went through returns true; empty notes, a change by somebody else and a
    // failure all end in undefined.
    if (!values.notes) return;
    const edited = toNotesContents(values.notes);
    try {
      const haveChanged = await unsaved.haveChanged(getDeviceDetails({ deviceId }), edited);
      if (haveChanged) return void enqueueErrorSnackbar(NOTES_CHANGED, { autoHideDuration: 8000 });
      const notes = JSON.stringify(edited);
      await record.write(() => putDevice({ deviceId, notes }).unwrap());
      setSaved(notes);
      unsaved.showStored();
      enqueueSuccessSnackbar("The notes for this device have been updated.", { autoHideDuration: 4000 });
      return true;
    } catch {
      enqueueErrorSnackbar("There was an error updating. Please try again.", { autoHideDuration: 8000 });
    }
  }

  function cancel() {
    unsaved.showStored();
    // Where no tab bar leads away, the stored notes come back.
    setCancelCount(cancelCount + 1);
    goToPreviousTab();
  }

  if (!stored.currentData) {
    return <WaitOrFailure read={stored} text="The notes could not be loaded." wait={<LegacyProgress variant="horizontal" />} />;
  }
  // Each cancel changes the key, which mounts the form anew so that `defaultValue` is taken up
  // again.
  return (
    <PageContent key={cancelCount} onSubmit={save} footer={<FormActions rightAligned onCancel={cancel} />}>
      <Typography variant="h2" sx={{ mb: 3 }}>
        Device Notes
      </Typography>
      {unsaved.banner}
      <Notes name="notes" defaultValue={draft ?? start} onChange={unsaved.follow} />
    </PageContent>
  );
}
