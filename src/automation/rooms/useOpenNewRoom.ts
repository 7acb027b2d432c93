import { useNavigate } from "react-router";
import { roomAddress } from "~/devices/list/useDeviceLinks";
import { useLocationIds } from "~/locations/useLocationIds";
import { storedRooms } from "~/services/slices/rooms.slice";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";

/** Opens a room that has just been created. The menu must know of it first, or it would lead away from the address. */
export function useOpenNewRoom() {
  const ids = useLocationIds();
  const navigate = useNavigate();
  const isStillShown = useIsStillShown();

  return async (roomId: string) => {
    const rooms = await storedRooms(ids.locationId)
      .read()
      .catch(() => undefined);
    if (rooms && isStillShown()) navigate(roomAddress(ids, roomId));
  };
}
