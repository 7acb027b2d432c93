/*
 * Shows a button that turns into a text field for the name of a new room, with the button for
 * arranging rooms below it. The field completes the last word from a list of suggestions and hands
 * the finished name to the parent on Enter. The parent closes the field, creates the room and
 * opens it, or brings the field back with the name if that failed.
 */
import Add from "@mui/icons-material/Add";
import Autocomplete from "@mui/material/Autocomplete";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import { type KeyboardEvent, useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { ROOM_NAME_MAX, type Room } from "~/services/slices/rooms.slice";
import { useOpenNewRoom } from "../useOpenNewRoom";
import { useRoomActions } from "../useRoomActions";
import { ArrangeRoomsButton } from "./ArrangeRoomsButton";
import { suggestionsFor, withSuggestion } from "./roomNameSuggestions";

export function QuickCreateRoom({ rooms, isControllerRegistered = true }: { rooms: Room[]; isControllerRegistered?: boolean }) {
  const { locationId } = useLocationIds();
  const { createRoom } = useRoomActions();
  const openNewRoom = useOpenNewRoom();
  // What the field opens with; absent while it is closed.
  const [startText, setStartText] = useState<string>();

  async function create(name: string) {
    // Closed before the request, so a second Enter cannot send the same name twice.
    setStartText(undefined);
    if (!name) return;
    // The new room goes to the end: with four rooms it gets order 5.
    const id = await createRoom({ name, order: rooms.length + 1, isDefault: false }, locationId);
    // A string is the id of the created room; any other result counts as a failure. If the user
    // has opened the field again in the meantime, startText is already set and their typing is
    // left alone.
    if (typeof id === "string") openNewRoom(id);
    else setStartText((next) => next ?? name);
  }

  return (
    <Stack spacing={1} sx={{ "& > button": { justifyContent: "flex-start" } }}>
      <Divider />
      {startText !== undefined ? (
        <RoomNameField startText={startText} onEnter={create} onClose={() => setStartText(undefined)} />
      ) : (
        <Button id="rooms_manage_rooms_create_room" variant="text" size="small" startIcon={<Add />} onClick={() => setStartText("")}>
          CREATE NEW ROOM
        </Button>
      )}
      <Divider />
      <ArrangeRoomsButton rooms={rooms} isControllerRegistered={isControllerRegistered} />
      <Divider />
    </Stack>
  );
}

/**
 * The options come already filtered by the last word, so filterOptions passes them through;
 * matching on the whole text "Guest bed" would lose "Bedroom". A chosen suggestion is cut to
 * ROOM_NAME_MAX in code, since maxLength limits just what the user types.
 */
function RoomNameField({ startText, onEnter, onClose }: { startText: string; onEnter: (name: string) => void; onClose: () => void }) {
  const [text, setText] = useState(startText);

  // Enter on a suggestion that the arrow keys have reached chooses the suggestion.
  function handleKey(event: KeyboardEvent & { defaultMuiPrevented?: boolean }) {
    if (event.key === "Escape") onClose();
    // An Enter that ends an input method's composition belongs to the text and must not create a
    // room.
    if (event.key !== "Enter" || event.nativeEvent.isComposing || (event.target as Element).hasAttribute("aria-activedescendant")) return;
    // Makes the Autocomplete skip its own handling of this Enter.
    event.defaultMuiPrevented = true;
    onEnter(text.trim());
  }

  return (
    <Autocomplete<string, false, false, true>
      id="rooms_manage_rooms_new_room_name_text"
      freeSolo
      size="small"
      options={suggestionsFor(text)}
      filterOptions={(options) => options}
      value={null}
      inputValue={text}
      onInputChange={(_, typed, reason) => {
        // Other reasons are ignored. After a choice, MUI reports the bare word, and taking it
        // would turn "Guest bed" into "Bedroom" instead of "Guest Bedroom".
        if (reason === "input") setText(typed);
        if (reason === "clear") onClose();
      }}
      onChange={(_, word, reason) => word && reason === "selectOption" && setText(withSuggestion(text, word).slice(0, ROOM_NAME_MAX))}
      onKeyDown={handleKey}
      onBlur={onClose}
      renderInput={({ slotProps, ...field }) => (
        <TextField
          {...field}
          autoFocus
          placeholder="New room name"
          slotProps={{
            ...slotProps,
            htmlInput: { ...slotProps.htmlInput, "aria-label": "New room name", maxLength: ROOM_NAME_MAX, enterKeyHint: "enter" },
          }}
        />
      )}
    />
  );
}
