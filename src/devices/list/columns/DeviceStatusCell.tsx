/*
 * Shows a device's health as an icon whose label serves both as tooltip and as name for screen
 * readers; the caller's styles come after the default ones.
 */
import Box from "@mui/material/Box";
import type { SxProps, Theme } from "@mui/material/styles";
import { healthOf } from "~/locations/health/deviceCounts";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { deviceHealthStatuses } from "~/ui/health/DeviceHealth";
import { sxList } from "~/ui/theme/sxList";

export function DeviceStatusCell({ row, sx }: { row: DeviceListItem; sx?: SxProps<Theme> }) {
  const [, label, , icon] = deviceHealthStatuses[healthOf(row)];
  return (
    <Box component="span" role="img" aria-label={label} title={label} sx={sxList({ display: "inline-flex" }, sx)}>
      {icon}
    </Box>
  );
}
