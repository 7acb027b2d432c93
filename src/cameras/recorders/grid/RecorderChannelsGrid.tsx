/*
 * Lays out a recorder's assigned cameras above those it can still add, and owns the one dialog
 * that both lists open. A single useNvrLinkedCameras call feeds both sections and the add button,
 * so they work on the same selections and typed login. A cell hands its request to setDialog, and
 * RecorderCameraModal is mounted for as long as that request is held.
 */
import Chip from "@mui/material/Chip";
import Stack from "@mui/material/Stack";
import { useMemo, useState } from "react";
import { isFailedRead } from "~/services/failure";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { AddCameraSplitButton } from "./AddCameraSplitButton";
import { AssignedCameras } from "./AssignedCameras";
import { availableColumns } from "./channelColumns";
import { NVRDataGrid } from "./NVRDataGrid";
import { type CameraDialog, RecorderCameraModal } from "./RecorderCameraModal";
import { useNvrLinkedCameras } from "./useNvrLinkedCameras";

export function RecorderChannelsGrid({ deviceId }: { deviceId: string }) {
  const cameras = useNvrLinkedCameras(deviceId);
  // Kept here, since a row is unmounted when it scrolls out of view.
  const [dialog, setDialog] = useState<CameraDialog>();
  // A state setter keeps its identity, so the columns can be built once with no dependencies.
  const columns = useMemo(() => availableColumns(setDialog), []);
  if (isFailedRead(cameras.read)) return <WaitOrFailure read={cameras.read} text="The recorder's cameras could not be read." />;

  // The dialog's closeModal clears the state only if its own request is still the open one. A
  // write that ends late therefore can't shut a dialog opened since.
  return (
    <Stack spacing={4}>
      <AssignedCameras deviceId={deviceId} cameras={cameras} openDialog={setDialog} />
      <CollapseCard title="Available Cameras" endAdornment={<Chip size="small" label={`${cameras.numberOfAvailableCameras} cameras`} />}>
        <AddCameraSplitButton cameras={cameras} />
        <NVRDataGrid
          id="available-cameras"
          label="Available Cameras"
          noMobileMenu
          sx={{ mt: 3 }}
          columns={columns}
          rows={cameras.availableRows}
          loading={cameras.isLoadingGet}
          selected={cameras.selectedAvailableCameras}
          onRowSelectionModelChange={cameras.setAvailableSelection}
        />
      </CollapseCard>
      {dialog && (
        <RecorderCameraModal
          {...dialog}
          recorderId={deviceId}
          closeModal={() => setDialog((open) => (open === dialog ? undefined : open))}
        />
      )}
    </Stack>
  );
}
