/*
 * Composes the pane for one room: a warning about the primary controller, the form with the room's
 * details and the grid of its devices. The primary controller comes from the project context and
 * marks the matching row before the rows reach the grid. An empty room shows a message with a
 * button for adding devices.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { use, useMemo } from "react";
import { DeviceAlert } from "~/ui/banners/DeviceAlert";
import { AddDevicesToEmptyRoomButton, EmptyRoomDialogProvider } from "../add-devices/AddDevicesToRoomButton";
import { RoomDetailsForm } from "../details/RoomDetailsForm";
import { ROOM_GRID_ID, type RoomPaneProps } from "../page/RoomNamePanel";
import { RoomsProjectContext } from "../RoomsProjectContext";
import { GroupedDeviceGrid } from "./GroupedDeviceGrid";

/** The older pane of a room. */
export function RoomDeviceGridPane({ selectedRoom, defaultRoom, devices, loading }: RoomPaneProps) {
  const { primary } = use(RoomsProjectContext);
  const primaryId = primary?.deviceId;
  // Copies each device rather than changing the caller's objects. The memo keeps the same array
  // until the devices or the primary change, so that other renders do not hand the grid new rows.
  // Without a primary, primaryId is undefined and no device is marked.
  const rows = useMemo(() => devices.map((device) => ({ ...device, isPrimary: device.deviceId === primaryId })), [devices, primaryId]);

  // A project without a primary gets no warning. The dialog provider wraps the grid, not the
  // overlay, so it stays mounted when the first device arrives and the overlay goes.
  return (
    <Stack useFlexGap spacing={2}>
      {primary && !primary.registered && (
        <DeviceAlert
          variant="warning"
          titleContent="Primary Controller Not Registered"
          content="Some operations are disabled because the primary controller in this project is not registered, and one or more rooms are synced."
        />
      )}
      <RoomDetailsForm offersAddDevices title="Room Name" selectedRoom={selectedRoom} defaultRoom={defaultRoom} />
      <EmptyRoomDialogProvider>
        <GroupedDeviceGrid gridName={ROOM_GRID_ID} rows={rows} loading={loading} errorOverlay={EmptyRoom} />
      </EmptyRoomDialogProvider>
    </Stack>
  );
}

function EmptyRoom() {
  return (
    <Stack spacing={1} sx={{ alignItems: "center", justifyContent: "center" }}>
      <Typography>There are no devices in this room.</Typography>
      <AddDevicesToEmptyRoomButton />
    </Stack>
  );
}
