/*
 * Holds the descriptions and the address cell that the newer grid and the older table share.
 */
import LockIcon from "@mui/icons-material/Lock";
import LockOpenIcon from "@mui/icons-material/LockOpen";
import Stack from "@mui/material/Stack";

export const CLIENT_LIST_DESCRIPTION = "This list includes all clients on the network, including both wired and wireless devices.";
export const STATUS_DESCRIPTION =
  "Currently connected devices will display a green icon. Devices that have a DHCP assignment but are not currently connected will display with a gray icon.";

/**
 * The caller decides what counts as locked: the grid passes `reserved`, while the older table also
 * counts the client at `reservingMac`.
 */
export function ClientAddress({ ipAddress, isLocked }: { ipAddress: string; isLocked: boolean }) {
  // Capitalised because JSX reads a lower-case name as an HTML tag.
  const Lock = isLocked ? LockIcon : LockOpenIcon;
  return (
    <Stack component="span" direction="row" sx={{ alignItems: "center", gap: 1 }}>
      {ipAddress}
      <Lock fontSize="small" color={isLocked ? "primary" : "disabled"} titleAccess={isLocked ? "Reserved" : "Not Reserved"} />
    </Stack>
  );
}
