/*
 * Two pieces for a set-up page: an error alert that asks for the existing project to be cleared
 * first, and a field that picks or creates the controller's room. Neither keeps state here; the
 * parent passes the chosen room's ID in and hears of changes through callbacks.
 */
import Alert from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import type { Room } from "~/services/slices/rooms.slice";
import { RoomSearchOrCreate } from "../rooms/RoomSearchOrCreate";

export function ProjectExistsAlert() {
  return (
    <Alert severity="error">
      <AlertTitle>{" Project already exists"}</AlertTitle>
      {" For creating a new project, clear the project that already exists."}
    </Alert>
  );
}

/**
 * onChange may be called without a room, so the parent must cope with having none.
 */
type RoomFieldProps = { roomId?: string; onChange: (room?: Room) => void; onCreating?: (isUnderWay: boolean) => void };

export function ControllerRoomField({ roomId, onChange, onCreating }: RoomFieldProps) {
  return (
    <Box sx={{ width: { md: "50%" } }}>
      <Typography component="h2" variant="h5" sx={{ mb: 4 }}>
        Assign Controller to Room
      </Typography>
      <RoomSearchOrCreate
        label="Room"
        placeholder="Choose or Create Room"
        helperText="Required"
        name="roomId"
        disableDefaultRoom
        preselectedRoomId={roomId}
        handleSelectedRoom={onChange}
        onCreating={onCreating}
      />
    </Box>
  );
}
