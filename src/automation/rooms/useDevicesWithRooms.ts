import { useMemo } from "react";
import { useLocationRoomsSubscription } from "./useLocationRooms";

/** Gives each device the name that its room has now. Until the rooms have been read, the name that it came with stands. */
export function useDevicesWithRooms<Device extends { roomId?: string; roomName?: string }>(locationId: string, devices: readonly Device[]) {
  const rooms = useLocationRoomsSubscription(locationId);
  return useMemo(() => {
    const names = rooms && new Map(rooms.map(({ id, name }) => [id, name]));
    const nameFor = ({ roomId, roomName }: Device) => (roomId ? (names ? names.get(roomId) : roomName) || "Unknown" : "Unassigned");
    return devices.map((device) => ({ ...device, roomName: nameFor(device) }));
  }, [devices, rooms]);
}
