/*
 * Draws the inventory's own versions of the device name and the Connect button on top of the
 * device list's cells and links.
 */
import Launch from "@mui/icons-material/Launch";
import Button from "@mui/material/Button";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { DeviceNameCell } from "../list/columns/DeviceNameCell";
import { DeviceStatusCell } from "../list/columns/DeviceStatusCell";
import { useDeviceLinks } from "../list/useDeviceLinks";

type Props = { row: DeviceListItem; tabIndex?: number };

/**
 * Absolute, so it is placed against the nearest positioned ancestor and takes no room in the
 * card's flow.
 */
const cardCorner = { position: "absolute", top: 14, left: 12, scale: "0.85" };

/**
 * Cards have no status column, so the status is drawn here along with the name. `isCardView` is
 * split off and isn't passed on to the shared cell.
 */
export function InventoryDeviceNameCell({ isCardView, ...cell }: Props & { isCardView?: boolean }) {
  return (
    <>
      {isCardView && <DeviceStatusCell row={cell.row} sx={cardCorner} />}
      <DeviceNameCell {...cell} hideNotification />
    </>
  );
}

/**
 * The label carries the device's name because the visible text is the same in each row.
 */
export function InventoryConnectCell({ row, tabIndex }: Props) {
  const { canWebConnect, webConnect } = useDeviceLinks(row);
  return (
    <Button
      variant="text"
      size="small"
      aria-label={`Connect to ${row.deviceName}`}
      tabIndex={tabIndex}
      disabled={!canWebConnect}
      startIcon={<Launch />}
      onClick={webConnect}
    >
      Connect
    </Button>
  );
}
