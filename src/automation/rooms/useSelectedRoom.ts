/*
 * Looks up a chosen room and the default room in the location's rooms, and tells whether a device
 * belongs to a room.
 */
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import type { Room } from "~/services/slices/rooms.slice";
import { useLocationRooms } from "./useLocationRooms";

/**
 * All three results are undefined until the rooms are read; afterwards an unknown or missing
 * `roomId` still leaves `selectedRoom` undefined.
 */
export function useSelectedRoom(locationId: string, roomId?: string) {
  const rooms = useLocationRooms(locationId).currentData?.items;
  return { rooms, selectedRoom: rooms?.find(({ id }) => id === roomId), defaultRoom: rooms?.find(({ isDefault }) => isDefault) };
}

/** The default room also holds the devices that name no room. */
export const isInRoom = ({ roomId }: DeviceListItem, room: Room) => (roomId ? roomId === room.id : room.isDefault);
