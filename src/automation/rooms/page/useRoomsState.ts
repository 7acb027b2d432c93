/*
 * Gathers the rooms, the devices and the project of the current location, together with the
 * actions for reordering and syncing. The room id from the address picks the selected room, and
 * the devices are narrowed to that room. Lists are memoized, so they keep their identity until
 * their sources change. A sync runs against the primary controller, whose change counter tells
 * whether anything is pending.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { useEffect, useMemo } from "react";
import { useParams } from "react-router";
import { inOrder } from "~/locations/side-menu/sideMenuItems";
import { useLocationIds } from "~/locations/useLocationIds";
import { useLocationDevices } from "~/services/devices/useLocationDevices";
import { useGetDevicesDetailsV1Query } from "~/services/slices/devices.slice";
import type { Room } from "~/services/slices/rooms.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { isEmptyRoomDialogOpen } from "../add-devices/AddDevicesToRoomButton";
import { useRoomsProject } from "../RoomsProjectContext";
import { useLocationRooms, useLocationRoomsSubscription } from "../useLocationRooms";
import { useRoomChanges } from "../useRoomChanges";
import { isInRoom, useSelectedRoom } from "../useSelectedRoom";
import { usePostKeysteadSyncprojectV1Mutation } from "./projectSync.slice";

export type ProjectSync = { hasUnappliedChanges: boolean; handleSyncProject: () => void };

/** All that the Rooms tab reads, for whichever room is open. */
export function useRoomsState() {
  const { locationId } = useLocationIds();
  const { roomId } = useParams();
  const { enqueueErrorSnackbar } = useSnackbar();
  const rooms = useLocationRoomsSubscription(locationId);
  const roomsRead = useLocationRooms(locationId);
  const devicesRead = useLocationDevices(locationId);
  const project = useRoomsProject(locationId);
  const { selectedRoom, defaultRoom } = useSelectedRoom(locationId, roomId);
  const { saveOrder } = useRoomChanges(locationId);

  const hasFailed = Boolean(roomsRead.error);
  // Depends on a boolean and not on the error object, so a repeated failure with a new object
  // shows no second message. After a recovery, the next failure is reported again.
  useEffect(() => {
    if (hasFailed) enqueueErrorSnackbar("Could not initialize rooms");
  }, [hasFailed, enqueueErrorSnackbar]);

  return {
    locationId,
    roomsRead,
    devicesRead,
    project,
    rooms: useMemo(() => rooms && inOrder(rooms), [rooms]),
    selectedRoom,
    defaultRoom,
    devices: useMemo(
      () => (selectedRoom && devicesRead.data?.filter((device) => isInRoom(device, selectedRoom))) ?? [],
      [selectedRoom, devicesRead.data],
    ),
    // The spinner takes the place of an empty grid's button, and would take its dialog along.
    showSpinner: (devicesRead.isFetching || roomsRead.isFetching) && !isEmptyRoomDialogOpen(roomId),
    // A drag in the menu sends just the room that was moved, unlike the arranging dialog, which
    // can send several.
    onDragEnd: (moved: Pick<Room, "id" | "order">) => saveOrder([moved]),
    sync: useProjectSync(project.primary?.deviceId),
  };
}

function useProjectSync(deviceId?: string): ProjectSync {
  // Without a controller the query is skipped. While another controller's details load,
  // currentData is undefined, so the count of the previous one is not shown for it.
  const controller = useGetDevicesDetailsV1Query(deviceId ? { deviceId } : skipToken).currentData;
  const [syncProject] = usePostKeysteadSyncprojectV1Mutation();
  const { run, isBusy } = useCommand();

  return {
    hasUnappliedChanges: (controller?.automationChangeCounter ?? 0) > 0,
    handleSyncProject() {
      // Does nothing without a primary controller or while a command is running, so repeated
      // clicks start no second sync.
      if (!deviceId || isBusy) return;
      // Without unwrap a refused mutation would resolve with an error object instead of rejecting,
      // and could pass for a success.
      run({ send: () => syncProject({ deviceId }).unwrap(), success: "Project synced.", failure: "Project synchronization failed." });
    },
  };
}
