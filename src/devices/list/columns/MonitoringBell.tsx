/*
 * Shows a bell for a monitored device and nothing for any other, as React does not render `false`.
 */
import Notifications from "@mui/icons-material/Notifications";
import type { SxProps, Theme } from "@mui/material/styles";
import { sxList } from "~/ui/theme/sxList";

export function MonitoringBell({ isEnabled, sx }: { isEnabled: boolean; sx?: SxProps<Theme> }) {
  return isEnabled && <Notifications titleAccess="Monitored" sx={sxList({ fontSize: 16, color: "text.secondary" }, sx)} />;
}
