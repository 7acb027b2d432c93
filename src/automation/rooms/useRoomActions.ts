/*
 * Wraps the create, update and move requests for rooms, and turns each outcome into a snackbar and
 * a return value that the caller can test. The requests are awaited without `unwrap`, so a failed
 * one comes back as `error` and does not throw. `assignToRoom` is the only action with two steps:
 * it may first mark the room as synced through `synchronise`, which uses `updateRoom`, and moves
 * the devices only after that.
 */
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { failureText, withLostAnswer } from "~/services/failure";
import {
  type NewRoom,
  type Room,
  storedRooms,
  usePostLocationsRoomsDevicesV1Mutation,
  usePostLocationsRoomsV1Mutation,
  usePutLocationsRoomsV1Mutation,
} from "~/services/slices/rooms.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useControllerRows } from "../project/useControllerRows";
import { isOrrin } from "../projectTypes";

/** Changes to the rooms of the route's location. Each tells the user how it went, and none throws. */
export function useRoomActions() {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  // Read for `assignToRoom` only, which needs to know whether an Orrin project exists at the
  // location.
  const { locationControllersWithProjects } = useControllerRows(useLocationIds().locationId);
  const [create, { isLoading: isCreating }] = usePostLocationsRoomsV1Mutation();
  const [update, { isLoading: isUpdating }] = usePutLocationsRoomsV1Mutation();
  const [move, { isLoading: isAssigning }] = usePostLocationsRoomsDevicesV1Mutation();

  /** Answers the new room's id, or the failure, which is no text. */
  async function createRoom(room: NewRoom, locationId: string): Promise<string | object> {
    const { data, error } = await create({ locationId, room });
    if (error) {
      enqueueErrorSnackbar(withLostAnswer(failureText(error, "Could not add room"), error));
      return error;
    }
    enqueueSuccessSnackbar(`${room.name || "The room is"} successfully added`);
    return data.id;
  }

  /** The room is sent whole: call this inside `storedRooms(locationId).change`. */
  async function updateRoom(room: Room, locationId: string): Promise<boolean> {
    const { error } = await update({ locationId, room });
    if (error) enqueueErrorSnackbar(failureText(error, "Could not update room"));
    else enqueueSuccessSnackbar(`${room.name || "The room"} is successfully updated`);
    return !error;
  }

  // Makes the room known to the project under its present name. Answers true when the room is
  // synced afterwards, false when that failed and the user has been told.
  async function synchronise(room: Room, locationId: string): Promise<boolean> {
    try {
      return await storedRooms(locationId).change(async ({ items }) => {
        // The room passed in may be older than the stored one, and since a room is sent whole, old
        // fields would overwrite newer ones. It serves only when the list doesn't hold the room.
        const latest = items.find(({ id }) => id === room.id) ?? room;
        // Already synced since the caller read it: nothing is sent and no message appears.
        if (latest.syncToProject) return true;
        return updateRoom({ ...latest, nameInProject: latest.name, syncToProject: true, hideFromNavigator: false }, locationId);
      });
    } catch (failure) {
      // A failed update is reported by `updateRoom` and comes back as false; this covers what is
      // thrown around it, by `change` itself.
      enqueueErrorSnackbar(failureText(failure, "Could not update room"));
      return false;
    }
  }

  // Answers true only when the move itself succeeded. An empty or missing list answers false and
  // sends nothing.
  async function assignToRoom(room: Room, locationId: string, devices?: Pick<DeviceListItem, "deviceId" | "type">[]): Promise<boolean> {
    if (!devices?.length) return false;
    // An Orrin device plays only in a room that its project knows.
    const joinsOrrinProject =
      locationControllersWithProjects.some(({ projectType }) => isOrrin(projectType)) && devices.some(({ type }) => isOrrin(type));
    // The order matters: if the room can't be synced, no device is moved. The default room and
    // rooms already synced go straight to the move, as does any move without an Orrin device.
    if (joinsOrrinProject && !room.isDefault && !room.syncToProject && !(await synchronise(room, locationId))) return false;

    // One request carries all the ids, so there is one answer and one message for the whole group.
    const { error } = await move({ locationId, ids: devices.map(({ deviceId }) => deviceId), roomId: room.id });
    if (error) enqueueErrorSnackbar(`Error while trying to move devices to ${room.name}.`);
    else enqueueSuccessSnackbar(`Devices moved to ${room.name}.`);
    return !error;
  }

  return { createRoom, isCreating, updateRoom, isUpdating, assignToRoom, isAssigning };
}
