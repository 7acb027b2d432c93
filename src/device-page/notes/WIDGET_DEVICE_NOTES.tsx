import Typography from "@mui/material/Typography";
import { use } from "react";
import { usePutDevicesV1Mutation } from "~/services/slices/deviceChanges.slice";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { Notes } from "~/ui/notes/Notes";
import { type NotesContents, toNotesContents } from "~/ui/notes/notesDocument";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { PageContent } from "~/ui/page/PageContent";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { TabsContext } from "~/ui/tabs/TabsContext";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { storedDeviceDetails } from "../record/storedDeviceDetails";
import type { WidgetProps } from "../WidgetProps";

export default function DeviceNotesWidget({ deviceId }: Pick<WidgetProps, "deviceId">) {
  return <DeviceNotes key={deviceId} deviceId={deviceId} />;
}

function DeviceNotes({ deviceId }: { deviceId: string }) {
  const record = storedDeviceDetails(deviceId);
  const stored = useFreshRead(record.read);
  const [putDevice] = usePutDevicesV1Mutation();
  const { goToPreviousTab } = use(TabsContext);
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  async function save({ notes }: { notes?: string | NotesContents }) {
    if (!notes) return;
    try {
      await record.write(() => putDevice({ deviceId, notes: JSON.stringify(toNotesContents(notes)) }).unwrap());
      enqueueSuccessSnackbar("The notes for this device have been updated.", { autoHideDuration: 4000 });
    } catch {
      enqueueErrorSnackbar("There was an error updating. Please try again.", { autoHideDuration: 8000 });
    }
  }

  if (!stored.currentData) {
    return <WaitOrFailure read={stored} text="The notes could not be loaded." wait={<LegacyProgress variant="horizontal" />} />;
  }
  return (
    <PageContent onSubmit={save} footer={<FormActions rightAligned onCancel={goToPreviousTab} />}>
      <Typography variant="h2" sx={{ mb: 3 }}>
        Device Notes
      </Typography>
      <Notes name="notes" defaultValue={stored.currentData.notes ?? ""} />
    </PageContent>
  );
}
