import { useGetLocationsRoomsV1Query } from "~/services/slices/rooms.slice";

/** The default room is where devices without a room are kept, so it does not count. */
export function useRoomAssigned(locationId = "", roomId = "") {
  const { currentData } = useGetLocationsRoomsV1Query({ locationId }, { skip: !locationId || !roomId });
  return { hasRoomAssigned: Boolean(currentData?.items.some((room) => room.id === roomId && !room.isDefault)) };
}
