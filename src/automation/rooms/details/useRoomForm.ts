/*
 * Keeps the user's unsaved changes to a room and saves them, as an update or as a new room. The
 * values shown are the saved ones with the edits laid over them, and the difference between the
 * two decides what is sent and whether saving is possible. Edits are dropped after a success and
 * kept after a failure.
 */
import { useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { failureText } from "~/services/failure";
import { type Room, usePostLocationsRoomsV1Mutation } from "~/services/slices/rooms.slice";
import { waitSeconds } from "~/services/waitSeconds";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useLocationRooms } from "../useLocationRooms";
import { useOpenNewRoom } from "../useOpenNewRoom";
import { useRoomChanges } from "../useRoomChanges";

type RoomValues = Pick<Room, "name" | "nameInProject" | "syncToProject" | "hideFromNavigator">;

const CREATION_NOTICE_SECONDS = 1;

/**
 * Gives each field a value even without a room, so the inputs stay controlled and a new room
 * starts blank, unsynchronised and visible.
 */
const valuesOf = (room?: Room): RoomValues => ({
  name: room?.name ?? "",
  nameInProject: room?.nameInProject ?? "",
  syncToProject: room?.syncToProject ?? false,
  hideFromNavigator: room?.hideFromNavigator ?? false,
});

/** The draft of a room. It holds only what the user has changed, so that a colleague's changes show through it and outlast a save. */
export function useRoomForm(room: Room | undefined, isUpdateMode: boolean) {
  const { locationId } = useLocationIds();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const rooms = useLocationRooms(locationId).currentData?.items;
  const changes = useRoomChanges(locationId);
  const [create] = usePostLocationsRoomsV1Mutation();
  const openNewRoom = useOpenNewRoom();
  const [edits, setEdits] = useState<Partial<RoomValues>>({});
  const [isCreating, setIsCreating] = useState(false);

  const saved = valuesOf(room);
  const values = { ...saved, ...edits };
  const trimmed = { ...values, name: values.name.trim(), nameInProject: values.nameInProject.trim() };
  // An edit that was undone, or that adds only spaces around a name, does not count: "Kitchen "
  // equals "Kitchen" here.
  const changedFields = (Object.keys(edits) as (keyof RoomValues)[]).filter((field) => trimmed[field] !== saved[field]);

  async function updateRoom({ id }: Room) {
    // Sends the id and the changed fields alone, which leaves the other fields as they are stored.
    const change = { id, ...Object.fromEntries(changedFields.map((field) => [field, values[field]])) };
    const isSaved = await changes.save([change], `${values.name} successfully updated`, "Could not update room");
    // Typing during the save makes a new edits object. The comparison notices that and keeps the
    // newer input instead of wiping it.
    if (isSaved) setEdits((latest) => (latest === edits ? {} : latest));
    return isSaved;
  }

  async function createRoom(order: number) {
    setIsCreating(true);
    const { data, error } = await create({ locationId, room: { ...values, order, isDefault: false } });
    if (error) enqueueErrorSnackbar(failureText(error, "Could not add room"));
    else {
      // isCreating stays true through the wait and the opening of the new room, so the form cannot
      // send the same room twice.
      await waitSeconds(CREATION_NOTICE_SECONDS);
      enqueueSuccessSnackbar(`${values.name} successfully added`);
      await openNewRoom(data.id);
      setEdits({});
    }
    setIsCreating(false);
    return !error;
  }

  const edit = (changed: Partial<RoomValues>) => setEdits((before) => ({ ...before, ...changed }));
  // For "Kitchen" without a project name, switching the sync on proposes "Kitchen" and switching
  // it off blanks it again. Saving needs the list of rooms, since a new room's order is counted
  // from it: after four rooms it is 5.
  return {
    values,
    edit,
    /** What belongs to the sync goes back with it: nothing would show a hidden room again. */
    switchSync: (syncToProject: boolean) =>
      edit({
        syncToProject,
        nameInProject: saved.nameInProject || (syncToProject ? values.name : ""),
        hideFromNavigator: saved.hideFromNavigator,
      }),
    isSaving: changes.isBusy || isCreating,
    canSave: Boolean(rooms && trimmed.name && changedFields.length),
    /** Answers whether it succeeded. */
    save: () => (isUpdateMode && room ? updateRoom(room) : createRoom((rooms?.length ?? 0) + 1)),
  };
}
