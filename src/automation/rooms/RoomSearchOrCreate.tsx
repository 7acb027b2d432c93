import type { SxProps, Theme } from "@mui/material/styles";
import { type CSSProperties, useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { withLostAnswer } from "~/services/failure";
import { ROOM_NAME_MAX, type Room, storedRooms, usePostLocationsRoomsV1Mutation } from "~/services/slices/rooms.slice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { type Choice, Chooser } from "~/ui/fields/chooser/Chooser";
import { useOwedValue } from "~/ui/form/useOwedValue";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useLocationRooms } from "./useLocationRooms";

/** The rooms that match, and the offer to create one with the typed name unless a room has it already. */
function filterRooms(rooms: Choice[], typed: string): Choice[] {
  const newName = typed.trim();
  const wanted = newName.toLowerCase();
  const matches = rooms.filter(({ label }) => label.toLowerCase().includes(wanted));
  const named = matches.filter(({ label }) => label.toLowerCase() === wanted);
  if (named.length > 0 || !newName) return [...new Set([...named, ...matches])];
  return [...matches, { id: "", label: `Create "${newName}"`, newName }];
}

type Props = {
  handleSelectedRoom: (room?: Room) => void;
  /** Meanwhile no room is selected, but the form around may be submitted: it waits for the new one. */
  onCreating?: (isUnderWay: boolean) => void;
  /** See `Chooser`. */
  actsAtOnce?: boolean;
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
  onCreating,
  label = "Search or Create Rooms",
  placeholder = "Search or Create Rooms",
  helperText = "",
  name,
  disableDefaultRoom = false,
  onlySyncedRooms = false,
  preselectedRoomId,
  ...props
}: Props) {
  const { locationId } = useLocationIds();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const read = useLocationRooms(locationId, { refetchOnMountOrArgChange: 10 });
  const [create] = usePostLocationsRoomsV1Mutation();
  const [isCreating, setIsCreating] = useState(false);
  const owe = useOwedValue();
  // A new room is shown from its own record until the list has it.
  const [choice, setChoice] = useState<{ id?: string; record?: Room }>({ id: preselectedRoomId });

  const rooms = read.currentData?.items.toSorted((a, b) => a.order - b.order);
  const chosen = rooms?.find(({ id }) => id === choice.id) ?? choice.record;
  const toChoice = (room: Room): Choice => ({
    id: room.id,
    label: room.name,
    disabled: (disableDefaultRoom && room.isDefault) || (onlySyncedRooms && !room.syncToProject),
  });

  function select(room?: Room) {
    setChoice({ id: room?.id, record: room });
    handleSelectedRoom(room);
  }

  async function createRoom(roomName: string, order: number) {
    const room = { hideFromNavigator: false, name: roomName, nameInProject: roomName, order, syncToProject: onlySyncedRooms };
    const { id } = await create({ locationId, room }).unwrap();
    // Whoever waits for the room may look for it in the list.
    await storedRooms(locationId)
      .read()
      .catch(() => {});
    select({ ...room, id, isDefault: false });
    enqueueSuccessSnackbar(`${roomName} has been created.`);
  }

  async function carryOut(creation: Promise<void>) {
    setIsCreating(true);
    onCreating?.(true);
    await creation.catch((failure) => enqueueErrorSnackbar(withLostAnswer("Couldn't create the room.", failure)));
    setIsCreating(false);
    onCreating?.(false);
  }

  function choose(option: Choice | null) {
    select(rooms?.find(({ id }) => id === option?.id));
    if (rooms && option?.newName) carryOut(owe(createRoom(option.newName, rooms.length + 1)));
  }

  if (!rooms && read.isError) return <ReadFailure text="The rooms could not be read." onReload={read.refetch} />;
  return (
    <Chooser
      id="device-list_assign-to-room_autocomplete"
      size="small"
      {...props}
      readOnly={isCreating}
      loading={!rooms}
      options={rooms?.map(toChoice) ?? []}
      value={chosen ? toChoice(chosen) : null}
      onChange={choose}
      filterOptions={(choices, { inputValue }) => (rooms ? filterRooms(choices, inputValue) : [])}
      field={{
        ...{ name, label, placeholder, helperText },
        slotProps: { inputLabel: { shrink: true }, htmlInput: { maxLength: ROOM_NAME_MAX } },
      }}
    />
  );
}
