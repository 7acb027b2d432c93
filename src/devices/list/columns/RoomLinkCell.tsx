/*
 * Links a room's name to its page, or shows plain text while the customer or the location is
 * unknown, as the address needs both. An empty name reads "Unassigned".
 */
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { roomAddress } from "../useDeviceLinks";
import { CellLink } from "./CellLink";

export function RoomLinkCell({ row, tabIndex }: { row: DeviceListItem; tabIndex?: number }) {
  const ids = useLocationIds();
  const name = row.roomName || "Unassigned";
  if (!ids.customerId || !ids.locationId) return <span className="cell-text">{name}</span>;
  return (
    <CellLink to={roomAddress(ids, row.roomId)} tabIndex={tabIndex}>
      {name}
    </CellLink>
  );
}
