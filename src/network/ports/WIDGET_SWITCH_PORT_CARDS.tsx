import type { WidgetProps } from "~/device-page/WidgetProps";
import { WidgetPoePortControlsV2 } from "./WidgetPoePortControlsV2";

/** The ports of a switch with PoE. Older switches get the tables too, until they have their cards. */
export default function SwitchPortCardsWidget(props: WidgetProps) {
  return <WidgetPoePortControlsV2 {...props} isPoe />;
}
