/*
 * Offers a button that opens a dialog in which rooms are dragged into a new order. The dialog
 * keeps the new order as a draft and sends nothing until Save, which works out the rooms whose
 * number has changed and passes them to saveOrder. It is mounted only while it is open, so Cancel
 * drops the draft and the next opening starts from the current rooms.
 */
import DragIndicator from "@mui/icons-material/DragIndicator";
import SwapVert from "@mui/icons-material/SwapVert";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import LinearProgress from "@mui/material/LinearProgress";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import type { Room } from "~/services/slices/rooms.slice";
import { useOwnClose } from "~/ui/dialogs/useOwnClose";
import { Resting } from "~/ui/form/Resting";
import { DragHandle } from "~/ui/lists/DragHandle";
import { DragList } from "~/ui/lists/DragList";
import { useLocationRooms } from "../useLocationRooms";
import { useRoomChanges } from "../useRoomChanges";

/** `rooms` are in their order. */
export function ArrangeRoomsButton({ rooms, isControllerRegistered = true }: { rooms: Room[]; isControllerRegistered?: boolean }) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Button
        id="rooms_manage_rooms_create_room"
        variant="text"
        size="small"
        startIcon={<SwapVert />}
        disabled={!isControllerRegistered}
        onClick={() => setIsOpen(true)}
      >
        Arrange Rooms
      </Button>
      {isOpen && <ArrangeRoomsDialog rooms={rooms} onClose={() => setIsOpen(false)} />}
    </>
  );
}

/**
 * A touch on the name stays with the browser, so a long list can still be scrolled by it. On the
 * icon the browser takes no gesture, which leaves the movement to the drag.
 */
const lineStyle = {
  "& li": { borderBottom: 1, borderColor: "divider", bgcolor: "background.paper" },
  "& button": { alignItems: "center", gap: 1, width: "100%", height: 30, py: 0, color: "text.primary", touchAction: "auto" },
  "& svg": { touchAction: "none" },
};

function ArrangeRoomsDialog({ rooms, onClose }: { rooms: Room[]; onClose: () => void }) {
  const { locationId } = useLocationIds();
  // As RTK Query defines this option, a number is an age in seconds: older data is fetched again
  // when the dialog mounts.
  const { isFetching } = useLocationRooms(locationId, { refetchOnMountOrArgChange: 10 });
  const { saveOrder, isBusy } = useRoomChanges(locationId);
  const close = useOwnClose(onClose);
  // Undefined until the first drag; up to then the list follows the rooms prop, including an
  // update that arrives while the dialog is open.
  const [arranged, setArranged] = useState<Room[]>();

  async function save() {
    // Orders count from 1. With A, B, C, D at 1 to 4 and D dragged above C, the draft gives D 3
    // and C 4, and just these two are sent. A room that has meanwhile gone from rooms is left out.
    const moved = (arranged ?? [])
      .map(({ id }, index) => ({ id, order: index + 1 }))
      .filter(({ id, order }) => rooms.some((room) => room.id === id && room.order !== order));
    // An unchanged order closes without a request. If saveOrder reports no success, the dialog
    // stays open with its draft, so Save can be pressed again.
    if (!moved.length || (await saveOrder(moved))) close();
  }

  return (
    <Dialog open fullWidth maxWidth="xs" onClose={onClose}>
      {(isFetching || isBusy) && <LinearProgress aria-label="Working" sx={{ position: "absolute", inset: "0 0 auto" }} />}
      <Resting isResting={isBusy}>
        <DialogTitle>Arrange Rooms</DialogTitle>
        <DialogContent>
          <Typography sx={{ mb: 2 }}>Click and drag the room name to reorder the list.</Typography>
          <DragList items={arranged ?? rooms} getId={({ id }) => id} sx={lineStyle} onReorder={setArranged}>
            {({ name }) => (
              <DragHandle aria-label={`Reorder ${name}`}>
                <DragIndicator fontSize="small" color="action" />
                {name}
              </DragHandle>
            )}
          </DragList>
        </DialogContent>
      </Resting>
      <DialogActions>
        <Button variant="text" onClick={onClose}>
          Cancel
        </Button>
        <Button disabled={isBusy} onClick={save}>
          Save
        </Button>
      </DialogActions>
    </Dialog>
  );
}
