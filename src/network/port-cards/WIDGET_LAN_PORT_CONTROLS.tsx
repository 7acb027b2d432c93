/*
 * Device page widget for the LAN side of a router.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { RouterPortControls } from "./RouterPortControls";

export default function LanPortControlsWidget(props: WidgetProps) {
  return <RouterPortControls {...props} type="lan" />;
}
