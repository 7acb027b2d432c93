/*
 * Picks the port view for a switch with PoE: tables for an R70 switch, port cards for the others.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { PoeSwitchPortCards } from "../port-cards/switchPortCards";
import { WidgetPoePortControlsV2 } from "./WidgetPoePortControlsV2";

/** The ports of a switch with PoE. */
export default function SwitchPortCardsWidget(props: WidgetProps) {
  return props.deviceDetails.isR70Switch ? <WidgetPoePortControlsV2 {...props} isPoe /> : <PoeSwitchPortCards {...props} />;
}
