/*
 * Shows the outlets of a PDU that is driven through a device protocol, as cards in the newer look
 * and as tiles in the older one. Both panels get the same widget props and read their outlets with
 * `pduOutlets`, so they differ in presentation and in how commands are confirmed, not in the
 * source of the data.
 */
import { DeviceWidgetCollapsible } from "~/device-page/cards/DeviceWidgetCollapsible";
import { useNewerLook } from "~/device-page/cards/useNewerLook";
import { textOf } from "~/device-page/protocols/protocolData";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { ResponsiveGridCard } from "~/ui/grid/tiles/ResponsiveGridCard";
import { ResponsiveGridProvider } from "~/ui/grid/tiles/ResponsiveGridProvider";
import { PduTilesPanel } from "./older/PduTilesPanel";
import { PduOutletCard } from "./PduOutletCard";
import { pduOutlets } from "./pduOutlet";

export default function PduGroupWidget(props: WidgetProps) {
  return useNewerLook() ? <PduCardsPanel {...props} /> : <PduTilesPanel {...props} />;
}

/**
 * An empty title falls back to "PDU Outlets". Cards are keyed by `position` and not by the outlet
 * number, which comes from the content and could occur twice.
 */
function PduCardsPanel({ deviceDetails, widgetData: { title, content, protocol } }: WidgetProps) {
  return (
    <DeviceWidgetCollapsible
      title={textOf(title) || "PDU Outlets"}
      connectionState={deviceDetails.connectionState}
      sx={{ bgcolor: "background.default" }}
    >
      <ResponsiveGridProvider containerProps={{ sx: { width: "100%" } }}>
        {pduOutlets(content).map((outlet, index) => (
          <ResponsiveGridCard key={outlet.position} index={index} height={150} size={{ xs: 6, md: 4, xl: 3 }}>
            <PduOutletCard outlet={outlet} target={{ deviceDetails, protocol }} />
          </ResponsiveGridCard>
        ))}
      </ResponsiveGridProvider>
    </DeviceWidgetCollapsible>
  );
}
