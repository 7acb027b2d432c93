/*
 * Shows one room: the form for its details, a button for adding devices, and the list of its
 * devices. On a small screen the project's sync state is passed on to the utilities card between
 * them.
 */
import Stack from "@mui/material/Stack";
import { use } from "react";
import { DeviceList } from "~/devices/list/DeviceList";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import type { Room } from "~/services/slices/rooms.slice";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { AddDevicesToRoomButton } from "../add-devices/AddDevicesToRoomButton";
import { RoomDetailsForm } from "../details/RoomDetailsForm";
import { RoomsProjectContext } from "../RoomsProjectContext";
import { RoomUtilitiesCard } from "./RoomUtilitiesCard";
import type { ProjectSync } from "./useRoomsState";

export const ROOM_GRID_ID = "RoomManagementDeviceList";
/**
 * The list holds devices of a single room, so a room column would repeat one name. Kept outside
 * the component, so each render passes the same object.
 */
const WITHOUT_ROOM = { columns: { columnVisibilityModel: { roomName: false } } };

export type RoomPaneProps = { selectedRoom: Room; defaultRoom?: Room; devices: DeviceListItem[]; loading: boolean };

/** The newer pane of a room. */
export function RoomNamePanel({ selectedRoom, defaultRoom, devices, loading, ...sync }: RoomPaneProps & ProjectSync) {
  const [isSmallScreen] = useIsBelowMd();
  const { primary } = use(RoomsProjectContext);
  // Blocks only if the room is synced to the project and there is a primary controller that is not
  // registered. Without a primary controller nothing is blocked.
  const isBlocked = selectedRoom.syncToProject && primary && !primary.registered;

  return (
    <Stack spacing={3}>
      <RoomDetailsForm title="Room Name" selectedRoom={selectedRoom} defaultRoom={defaultRoom} />
      {isSmallScreen && <RoomUtilitiesCard {...sync} />}
      <div>
        <AddDevicesToRoomButton v2 isSyncProjectAndControllerNotRegistered={isBlocked} />
      </div>
      <div>
        <DeviceList
          id={ROOM_GRID_ID}
          devices={devices}
          isLoading={loading}
          hideAddBtn
          initialState={WITHOUT_ROOM}
          noRowsOverlay={{ text: "There are no devices in this room." }}
        />
      </div>
    </Stack>
  );
}
