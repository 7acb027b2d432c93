import Typography from "@mui/material/Typography";
import { use, useCallback, useEffect, useState } from "react";
import { DevicesActions } from "~/services/facades/DevicesActions";
import { devicesDetailsV1Api } from "~/services/slices/devicesDetailsV1.slice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormActions } from "~/ui/form/FormActions";
import { LegacyProgress } from "~/ui/legacy/LegacyProgress";
import { Notes } from "~/ui/notes/Notes";
import { type NotesContents, toNotesContents } from "~/ui/notes/notesDocument";
import { PageContent } from "~/ui/page/PageContent";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { TabsContext } from "~/ui/tabs/TabsContext";
import type { WidgetProps } from "../WidgetProps";

export default function DeviceNotesWidget({ deviceId }: Pick<WidgetProps, "deviceId">) {
  return <DeviceNotes key={deviceId} deviceId={deviceId} />;
}

/** Read afresh, since the cached record may be older than the last save; and only once, since other notes would replace the draft. */
function useStoredNotes(deviceId: string) {
  const [readRecord, { isError }] = devicesDetailsV1Api.useLazyGetDevicesDetailsV1Query();
  const [notes, setNotes] = useState<string>();
  const read = useCallback(() => {
    readRecord({ deviceId }).then(({ data, isSuccess }) => isSuccess && setNotes(data.notes ?? ""));
  }, [deviceId, readRecord]);
  useEffect(read, [read]);
  return { storedNotes: notes, isError, read };
}

function DeviceNotes({ deviceId }: { deviceId: string }) {
  const { storedNotes, isError, read } = useStoredNotes(deviceId);
  const { goToPreviousTab } = use(TabsContext);
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  async function save({ notes }: { notes?: string | NotesContents }) {
    if (!notes) return;
    try {
      await DevicesActions.updateDeviceNotes(deviceId, JSON.stringify(toNotesContents(notes)));
      enqueueSuccessSnackbar("The notes for this device have been updated.", { autoHideDuration: 4000 });
    } catch {
      enqueueErrorSnackbar("There was an error updating. Please try again.", { autoHideDuration: 8000 });
    }
  }

  if (storedNotes === undefined && isError) return <ReadFailure text="The notes could not be loaded." onReload={read} />;
  if (storedNotes === undefined) return <LegacyProgress variant="horizontal" />;
  return (
    <PageContent onSubmit={save} footer={<FormActions rightAligned onCancel={goToPreviousTab} />}>
      <Typography variant="h2" sx={{ mb: 3 }}>
        Device Notes
      </Typography>
      <Notes name="notes" defaultValue={storedNotes} />
    </PageContent>
  );
}
