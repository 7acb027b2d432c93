/*
 * Puts the room form in a dialog, for a new room unless isUpdateMode is set. It reads the project
 * of the route's location itself and passes it down through the context that the form uses. The
 * caller owns the open state, and closing just reports false to it.
 */
import Dialog from "@mui/material/Dialog";
import { useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import type { Room } from "~/services/slices/rooms.slice";
import { RoomsProjectContext, useRoomsProject } from "../RoomsProjectContext";
import { ROOM_DIALOG_TITLE_ID, RoomDetailsForm } from "./RoomDetailsForm";

type Props = {
  roomInsertModalOpen: boolean;
  setRoomInsertModalOpen: (isOpen: boolean) => void;
  isUpdateMode?: boolean;
  room?: Room;
  defaultRoom?: Room;
};

/** For the route's location. It reads nothing while it is closed. */
export function RoomDialog({ roomInsertModalOpen, ...props }: Props) {
  return roomInsertModalOpen && <OpenRoomDialog {...props} />;
}

function OpenRoomDialog({ setRoomInsertModalOpen, isUpdateMode = false, room, defaultRoom }: Omit<Props, "roomInsertModalOpen">) {
  const project = useRoomsProject(useLocationIds().locationId);
  // Set by the form around each save. Meanwhile the dialog gets no onClose, so Escape and a click
  // on the backdrop do nothing until the answer is in.
  const [isSaving, setIsSaving] = useState(false);
  const close = () => setRoomInsertModalOpen(false);
  return (
    <Dialog id="rooms_popup" open fullWidth maxWidth="xs" aria-labelledby={ROOM_DIALOG_TITLE_ID} onClose={isSaving ? undefined : close}>
      <RoomsProjectContext value={project}>
        <RoomDetailsForm
          isDialog
          title={isUpdateMode ? "Update Room" : "Create New Room"}
          isUpdateMode={isUpdateMode}
          selectedRoom={room}
          defaultRoom={defaultRoom}
          handleClose={close}
          onSavingChange={setIsSaving}
        />
      </RoomsProjectContext>
    </Dialog>
  );
}
