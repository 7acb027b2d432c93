import { use } from "react";
import { LocationContext } from "~/locations/LocationContext";
import { useLocationIds } from "~/locations/useLocationIds";
import { deviceAddress, locationAddress } from "~/services/session/addresses";

/** What the open location's header says of its AV-over-IP system; absent until the header has answered. */
export const useCastlineSystem = () => use(LocationContext).locationHeaderData?.castlineSystemManagement;

/** Where the pages of the open location's system are. */
export function useCastlineAddresses() {
  const ids = useLocationIds();
  const system = locationAddress(ids, "settings/castline");
  return {
    system,
    newWall: `${system}/video-walls`,
    wall: (id: number) => `${system}/video-walls/${encodeURIComponent(id)}`,
    device: (deviceId: string, page: string) => deviceAddress({ ...ids, deviceId }, page),
  };
}
