/*
 * Saves partial changes to one or several rooms as a single command with one message. `save`
 * enters the stored rooms' `change`, where `send` completes each partial change from the rooms
 * given there and puts the whole room; `saveOrder` is `save` with fixed texts.
 */
import { failureText } from "~/services/failure";
import { type Room, storedRooms, usePutLocationsRoomsV1Mutation } from "~/services/slices/rooms.slice";
import { useCommand } from "~/ui/writes/useCommand";

export type RoomChange = Pick<Room, "id"> & Partial<Room>;

/** A room is sent whole, so each change is laid over what the service holds by then. `save` answers whether all succeeded. */
export function useRoomChanges(locationId: string) {
  const [update] = usePutLocationsRoomsV1Mutation();
  const { run, isBusy } = useCommand();
  const stored = storedRooms(locationId);

  async function send(change: RoomChange, rooms: Room[]) {
    const room = rooms.find(({ id }) => id === change.id);
    // Throwing fails the whole command, and `failureText` receives this error as the reason.
    if (!room) throw new Error("The room has been deleted");
    // `unwrap` makes a failed request reject; without it `Promise.all` would count it as a
    // success.
    await update({ locationId, room: { ...room, ...change } }).unwrap();
  }

  const save = (changes: RoomChange[], success: string, failure: string) =>
    run({
      // The requests run side by side, and one rejection fails the command without calling back
      // the others.
      send: () => stored.change(({ items }) => Promise.all(changes.map((change) => send(change, items)))),
      success,
      failure: (reason) => failureText(reason, failure),
      thenRead: stored,
    });

  return {
    save,
    // Only the id and the order are taken from the given rooms, so other fields they carry can't
    // overwrite stored ones.
    saveOrder: (rooms: Pick<Room, "id" | "order">[]) =>
      save(
        rooms.map(({ id, order }) => ({ id, order })),
        "Room order updated",
        "Could not update room order",
      ),
    isBusy,
  };
}
