/*
 * Renders a small icon button whose click starts the reboot that `useRowReboot` prepares for the
 * row. The label carries the device's name, so that screen readers can tell the buttons apart.
 */
import RestartAlt from "@mui/icons-material/RestartAlt";
import IconButton from "@mui/material/IconButton";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { useRowReboot } from "./useRowReboot";

export function RebootButton({ row, tabIndex }: { row: DeviceListItem; tabIndex?: number }) {
  const reboot = useRowReboot(row);
  return (
    <IconButton size="small" color="primary" aria-label={`Reboot ${row.name}`} tabIndex={tabIndex} onClick={reboot}>
      <RestartAlt fontSize="small" />
    </IconButton>
  );
}
