/*
 * Picks the outlet cards or the older tiles by `useNewerLook`, and gives either one the same
 * props.
 */
import { useNewerLook } from "~/device-page/cards/useNewerLook";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { OutletCardsPanel } from "./OutletCardsPanel";
import { OutletTilesPanel } from "./older/OutletTilesPanel";

export default function OutletControlsWidget(props: WidgetProps) {
  return useNewerLook() ? <OutletCardsPanel {...props} /> : <OutletTilesPanel {...props} />;
}
