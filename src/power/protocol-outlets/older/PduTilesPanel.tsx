/*
 * Lays out PDU outlets as tiles of the older look and keeps track of the one that is open. The
 * open tile is remembered by its `position`, so opening another replaces it. A click elsewhere on
 * the panel, a click outside it and a command sent from a tile all call `closeOutlet`. The
 * progress bar depends on `content` being an array, so an empty array counts as loaded and shows
 * no bar.
 */
import Box from "@mui/material/Box";
import ClickAwayListener from "@mui/material/ClickAwayListener";
import LinearProgress from "@mui/material/LinearProgress";
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import { textOf } from "~/device-page/protocols/protocolData";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { useOpenOutlet } from "../../outlets/older/useOpenOutlet";
import { pduOutlets } from "../pduOutlet";
import { PduOutletTile } from "./PduOutletTile";

export function PduTilesPanel({ deviceDetails, widgetData: { title, content, protocol } }: WidgetProps) {
  // Tiles stop their own clicks from bubbling. Without that, the tap that opens a tile would also
  // reach the panel's `onClick` and close it again.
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
