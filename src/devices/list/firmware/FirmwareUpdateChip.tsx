/*
 * Shows a small icon link to the device's update page, or nothing when no update is available. The
 * hook supplies both the path and the reason that greys the icon.
 */
import SystemUpdateAlt from "@mui/icons-material/SystemUpdateAlt";
import IconButton from "@mui/material/IconButton";
import { Link } from "react-router";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { UPDATES_FIRST } from "~/services/session/addresses";
import { UpdateHindrance } from "./UpdateHindrance";
import { useDeviceFirmwareUpdateState } from "./useDeviceFirmwareUpdateState";

export function FirmwareUpdateChip({ row }: { row: DeviceListItem }) {
  const { isDeviceUpdateAvailable, updateHindrance, updateFirmwarePath } = useDeviceFirmwareUpdateState(row);
  if (!isDeviceUpdateAvailable) return null;
  // With a hindrance this is false, and spreading false adds no props: the icon stays a plain
  // disabled button instead of a link.
  const link = !updateHindrance && { component: Link, to: updateFirmwarePath, state: UPDATES_FIRST };
  return (
    <UpdateHindrance reason={updateHindrance}>
      <IconButton size="small" color="primary" aria-label="View firmware updates" disabled={Boolean(updateHindrance)} {...link}>
        <SystemUpdateAlt fontSize="small" />
      </IconButton>
    </UpdateHindrance>
  );
}
