/*
 * Shows a device's name, with a warning icon beside it when its connection or power state calls
 * for one. The warning is worked out from the props alone on each render, and without one the icon
 * is left out. Below the "md" breakpoint a caption adds the brand and address, and skips whichever
 * is missing.
 */
import WarningAmber from "@mui/icons-material/WarningAmber";
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { Explanation } from "~/ui/text/Explanation";
import { useIsBelow } from "~/ui/theme/useIsBelow";

type Props = {
  name: string;
  brand?: string;
  address?: string;
  connectionState: ConnectionState;
  ocpState?: boolean;
  poe?: { notifyPoe?: boolean; requiredName?: string; requiredPower?: string };
};

/**
 * The first match wins, so a device gets one warning at a time: over-current comes before the
 * connection states, and those before a lack of power.
 */
function warningOf({ connectionState, ocpState, poe }: Props) {
  if (ocpState) return "This device is in Over Current Protection mode.";
  if (connectionState === ConnectionState.CloudConnectedHubInvisible) return "This device was not detected by the Velmora Pro Agent.";
  if (connectionState === ConnectionState.CloudDisconnectedHubVisible) return "This device is not connecting to the Velmora servers.";
  if (!poe?.notifyPoe) return undefined;
  if (!poe.requiredName) return "This device is not fully powered";
  // With "PoE+" and "30W" this ends in "it requires PoE+ 30W". Without a power figure the trim
  // removes the space left after the name.
  return `This device is not fully powered, it requires ${poe.requiredName} ${poe.requiredPower ?? ""}`.trim();
}

const reachable = { fontWeight: "bold", color: "ink.primary" };
const disconnected = { fontStyle: "italic", color: "text.secondary" };

export function DeviceName(props: Props) {
  const { name, brand, address, connectionState } = props;
  const isNarrow = useIsBelow("md");
  const warning = warningOf(props);
  return (
    <Box className="DeviceName" sx={{ minWidth: 0 }}>
      <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
        <Box component="span" className="cell-text" sx={connectionState === ConnectionState.Disconnected ? disconnected : reachable}>
          {name}
        </Box>
        {warning && (
          <Explanation title={warning}>
            <WarningAmber role="img" aria-hidden={false} color="warning" fontSize="small" />
          </Explanation>
        )}
      </Stack>
      {isNarrow && (
        <Typography variant="caption" component="div" color="textSecondary">
          {[brand, address].filter(Boolean).join(" · ")}
        </Typography>
      )}
    </Box>
  );
}
