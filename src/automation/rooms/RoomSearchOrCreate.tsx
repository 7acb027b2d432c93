import Autocomplete from "@mui/material/Autocomplete";
import type { SxProps, Theme } from "@mui/material/styles";
import TextField from "@mui/material/TextField";
import { type CSSProperties, useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { ROOM_NAME_MAX, type Room, usePostLocationsRoomsV1Mutation } from "~/services/slices/rooms.slice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useLocationRooms } from "./useLocationRooms";

/** A room, or the offer to create one with the typed name. */
type RoomOption = Room | { inputValue: string };

const isOffer = (option: RoomOption) => "inputValue" in option;

const roomOptionLabel = (option: RoomOption) => (isOffer(option) ? `Create "${option.inputValue}"` : option.name);

/** A name that a room has already is not offered again. */
function filterRoomOptions(rooms: Room[], typed: string): RoomOption[] {
  const inputValue = typed.trim();
  const wanted = inputValue.toLowerCase();
  const matches = rooms.filter(({ name }) => name.toLowerCase().includes(wanted));
  const isNew = inputValue && !matches.some(({ name }) => name.toLowerCase() === wanted);
  return isNew ? [...matches, { inputValue }] : matches;
}

type Props = {
  handleSelectedRoom: (room?: Room) => void;
  /** For a page with several. */
  id?: string;
  label?: string;
  placeholder?: string;
  helperText?: string;
  name?: string;
  style?: CSSProperties;
  sx?: SxProps<Theme>;
  disableDefaultRoom?: boolean;
  /** Only rooms that are synchronised with the project can be chosen, and a new room is one. */
  onlySyncedRooms?: boolean;
  /** Taken once. */
  preselectedRoomId?: string;
  disableClearable?: boolean;
  disabled?: boolean;
};

/** Chooses a room of the route's location, or creates the one that is typed. */
export function RoomSearchOrCreate({
  handleSelectedRoom,
  label = "Search or Create Rooms",
  placeholder = "Search or Create Rooms",
  helperText = "",
  name,
  disableDefaultRoom = false,
  onlySyncedRooms = false,
  preselectedRoomId,
  disabled = false,
  ...props
}: Props) {
  const { locationId } = useLocationIds();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const read = useLocationRooms(locationId, { refetchOnMountOrArgChange: 10 });
  const [create, { isLoading: isCreating }] = usePostLocationsRoomsV1Mutation();
  // A new room is shown from its own record until the list has it.
  const [choice, setChoice] = useState<{ id?: string; record?: Room }>({ id: preselectedRoomId });

  const rooms = read.currentData?.items.toSorted((a, b) => a.order - b.order);
  const chosen = rooms?.find(({ id }) => id === choice.id) ?? choice.record;

  function select(room?: Room) {
    setChoice({ id: room?.id, record: room });
    handleSelectedRoom(room);
  }

  async function createRoom(roomName: string, order: number) {
    const room = { hideFromNavigator: false, name: roomName, nameInProject: roomName, order, syncToProject: onlySyncedRooms };
    const { data, error } = await create({ locationId, room });
    if (error) return void enqueueErrorSnackbar("Couldn't create the room.");
    select({ ...room, id: data.id, isDefault: false });
    enqueueSuccessSnackbar(`${roomName} has been created.`);
  }

  function choose(option: RoomOption | null) {
    if (!option || !isOffer(option)) select(option ?? undefined);
    else if (rooms && !isCreating) createRoom(option.inputValue, rooms.length + 1);
  }

  if (!rooms && read.isError) return <ReadFailure text="The rooms could not be read." onReload={read.refetch} />;
  return (
    <Autocomplete<RoomOption, false, boolean>
      id="device-list_assign-to-room_autocomplete"
      size="small"
      selectOnFocus
      clearOnBlur
      {...props}
      disabled={disabled}
      readOnly={isCreating}
      loading={!rooms}
      options={rooms ?? []}
      value={chosen ?? null}
      onChange={(_event, option) => choose(option)}
      filterOptions={(_options, { inputValue }) => (rooms ? filterRoomOptions(rooms, inputValue) : [])}
      getOptionLabel={roomOptionLabel}
      getOptionKey={(option) => (isOffer(option) ? "" : option.id)}
      isOptionEqualToValue={(option, value) => !isOffer(option) && !isOffer(value) && option.id === value.id}
      getOptionDisabled={(option) =>
        !isOffer(option) && ((disableDefaultRoom && option.isDefault) || (onlySyncedRooms && !option.syncToProject))
      }
      renderInput={({ slotProps, ...params }) => (
        <TextField
          {...params}
          {...{ name, label, placeholder, helperText }}
          slotProps={{
            ...slotProps,
            inputLabel: { ...slotProps.inputLabel, shrink: true },
            htmlInput: { ...slotProps.htmlInput, maxLength: ROOM_NAME_MAX },
          }}
        />
      )}
    />
  );
}
