/*
 * Picks the port view for a switch without PoE: tables with PoE turned off for an R70 switch,
 * cards otherwise.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { SwitchPortCards } from "../port-cards/switchPortCards";
import { WidgetPoePortControlsV2 } from "./WidgetPoePortControlsV2";

/** The ports of a switch without PoE. */
export default function SwitchPortControlsWidget(props: WidgetProps) {
  return props.deviceDetails.isR70Switch ? <WidgetPoePortControlsV2 {...props} isPoe={false} /> : <SwitchPortCards {...props} />;
}
