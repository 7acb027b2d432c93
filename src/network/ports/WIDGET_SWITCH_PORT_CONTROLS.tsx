import type { WidgetProps } from "~/device-page/WidgetProps";
import { OlderSwitchPorts } from "../port-cards/olderSwitchPorts";
import { WidgetPoePortControlsV2 } from "./WidgetPoePortControlsV2";

/** The ports of a switch without PoE. */
export default function SwitchPortControlsWidget(props: WidgetProps) {
  return props.deviceDetails.isR70Switch ? <WidgetPoePortControlsV2 {...props} isPoe={false} /> : <OlderSwitchPorts {...props} />;
}
