/*
 * Device page widget for the WAN side of a router.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { RouterPortControls } from "./RouterPortControls";

export default function WanPortControlsWidget(props: WidgetProps) {
  return <RouterPortControls {...props} type="wan" />;
}
