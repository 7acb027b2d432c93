import Box from "@mui/material/Box";
import ClickAwayListener from "@mui/material/ClickAwayListener";
import LinearProgress from "@mui/material/LinearProgress";
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import { DeviceWidgetCollapsible } from "~/device-page/cards/DeviceWidgetCollapsible";
import { useNewerLook } from "~/device-page/cards/useNewerLook";
import { textOf } from "~/device-page/protocols/protocolData";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { ResponsiveGridCard } from "~/ui/grid/tiles/ResponsiveGridCard";
import { ResponsiveGridProvider } from "~/ui/grid/tiles/ResponsiveGridProvider";
import { useOpenOutlet } from "../outlets/tiles/useOpenOutlet";
import { PduOutletCard } from "./PduOutletCard";
import { PduOutletTile } from "./PduOutletTile";
import { pduOutlets } from "./pduOutlet";

export default function PduGroupWidget(props: WidgetProps) {
  return useNewerLook() ? <PduCardsPanel {...props} /> : <PduTilesPanel {...props} />;
}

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

function PduTilesPanel({ deviceDetails, widgetData: { title, content, protocol } }: WidgetProps) {
  const { openOutlet, toggleOutlet, closeOutlet } = useOpenOutlet();
  return (
    <ClickAwayListener onClickAway={closeOutlet}>
      <Paper className="PDUGroup" sx={{ p: 3 }} onClick={closeOutlet}>
        {textOf(title) && (
          <Typography variant="h2" sx={{ mb: 3 }}>
            {textOf(title)}
          </Typography>
        )}
        {!Array.isArray(content) && <LinearProgress aria-label="Loading" />}
        <Box sx={{ position: "relative", display: "flex", flexWrap: "wrap", gap: 2 }}>
          {pduOutlets(content).map((outlet) => (
            <PduOutletTile
              key={outlet.position}
              outlet={outlet}
              target={{ deviceDetails, protocol }}
              isOpen={outlet.position === openOutlet}
              onTap={() => toggleOutlet(outlet.position)}
              onCommand={closeOutlet}
            />
          ))}
        </Box>
      </Paper>
    </ClickAwayListener>
  );
}
