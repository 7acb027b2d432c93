/*
 * Lets the user pick or create one room and moves the selected devices into it. The picked room is
 * the state held here; useRoomMove combines it with the devices and the busy flag into the
 * warnings, the button props and the list of devices to send. Submitting passes the request
 * through `during`, and the dialog closes only once that gives a truthy result.
 */
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { AssignToRoomActions } from "~/automation/rooms/AssignToRoomActions";
import { AssignToRoomWarnings } from "~/automation/rooms/AssignToRoomWarnings";
import { RoomSearchOrCreate } from "~/automation/rooms/RoomSearchOrCreate";
import { useRoomActions } from "~/automation/rooms/useRoomActions";
import { useRoomMove } from "~/automation/rooms/useRoomMove";
import { useLocationIds } from "~/locations/useLocationIds";
import type { Room } from "~/services/slices/rooms.slice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import type { BulkDialogProps } from "./BulkDeviceAction";
import { SelectedDevicesList } from "./SelectedDevicesList";

export function MoveToRoomDialog({ devices, onClose, clearSelection, isBusy: isMoving, during }: BulkDialogProps) {
  const { locationId } = useLocationIds();
  const isStillShown = useIsStillShown();
  const { assignToRoom } = useRoomActions();
  const [room, setRoom] = useState<Room>();
  // `room` is undefined until the first pick, so this hook also runs without one.
  const move = useRoomMove({ devices, room, isBusy: isMoving });

  async function submit(moveOnly = false) {
    // Without a room there is nothing to send, so a submit before the first pick ends here.
    if (!room) return;
    // Sends `move.movableDevices`, not `devices`: those that the hook holds back stay out of the
    // request.
    const isMoved = await during(assignToRoom(room, locationId, move.movableDevices));
    // The wait above may outlast the dialog, hence the question whether it is still shown. This
    // step doesn't look at the move's result.
    if (!moveOnly && isStillShown()) move.openProjectSetupIfNeeded();
    // After a failed move the selection and the dialog stay, so the same room can be submitted
    // again.
    if (!isMoved) return;
    clearSelection?.();
    onClose();
  }

  return (
    <>
      {isMoving && <LinearProgress aria-label="Moving" sx={{ position: "absolute", inset: "0 0 auto" }} />}
      <DialogTitle>Move to Room</DialogTitle>
      <DialogContent>
        <Stack spacing={3}>
          <Typography id="device-list_assign-to-room_description">
            This action will change the assigned room for the selected devices.
          </Typography>
          {move.areControllersUnknown && <ReadFailure text="The controllers of this location could not be read." onReload={move.retry} />}
          <AssignToRoomWarnings {...move.warningsProps} />
          <SelectedDevicesList devices={devices} devicesLeftAlone={move.warningsProps.disabledSelectedDevices} />
          <RoomSearchOrCreate handleSelectedRoom={setRoom} onlySyncedRooms={move.needsSyncedRoom} disabled={isMoving} />
        </Stack>
      </DialogContent>
      <AssignToRoomActions {...move.actionsProps} handleSubmit={submit} handleCancel={onClose} cancelDisabled={isMoving} />
    </>
  );
}
