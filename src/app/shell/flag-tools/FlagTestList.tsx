/*
 * Lets a developer cut the application off from the flag service and watch a few flags go over to
 * their fallback values. The flag client from context supplies the connection state, which decides
 * the status text, the button and the key of each row. Disconnecting works in place, whereas
 * reconnecting reloads the page. Nothing is drawn while the navigation drawer is collapsed.
 */
import ExpandLessIcon from "@mui/icons-material/ExpandLess";
import ExpandMoreIcon from "@mui/icons-material/ExpandMore";
import PowerOffIcon from "@mui/icons-material/PowerOff";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import IconButton from "@mui/material/IconButton";
import List from "@mui/material/List";
import ListItem from "@mui/material/ListItem";
import ListItemText from "@mui/material/ListItemText";
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import { use, useState } from "react";
import { NavigationDrawerContext } from "~/app/navigation/NavigationDrawerContext";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useFlagClient } from "~/services/flags/FlagContext";
import { useResilientSplitTreatment } from "~/services/flags/useResilientSplitTreatment";
import { reloadPage } from "~/services/page";

/**
 * These fallbacks are all `true`, so a flag that the service has turned off shows the change best:
 * its row goes from OFF to ON at a disconnect.
 */
const testCases = [
  { featureKey: FeatureFlag.snowReportsScreen, fallbackValue: true, description: "Snow Report Screen" },
  { featureKey: FeatureFlag.leftNavigationChanges, fallbackValue: true, description: "Left Navigation Changes" },
  { featureKey: FeatureFlag.dataGridUpdate, fallbackValue: true, description: "Data Grid Update" },
  { featureKey: FeatureFlag.showKeysteadAccounts, fallbackValue: true, description: "KT Account" },
];

type RowProps = { featureKey: FeatureFlag; fallbackValue: boolean; description: string; forceDisconnected: boolean };

/**
 * Draws a flag's name and key with two chips, one for whether its value is settled and one for the
 * value itself.
 */
function FlagTestRow({ featureKey, fallbackValue, description, forceDisconnected }: RowProps) {
  // Gives the hook `fallbackValue` and a limit of 2000 ms along with the key.
  const [isOn, isReady] = useResilientSplitTreatment(featureKey, { fallbackValue, timeout: 2000 });
  // After a deliberate disconnect there is no answer left to wait for, so the fallback counts as
  // settled: with `isReady` false and `forceDisconnected` true the chip reads READY, not
  // "Loading...".
  const isLoading = !isReady && !forceDisconnected;
  return (
    <ListItem disableGutters sx={{ flexWrap: "wrap", columnGap: 1 }}>
      <ListItemText primary={description} secondary={featureKey} slotProps={{ secondary: { variant: "caption" } }} sx={{ width: "100%" }} />
      <Chip size="small" label={isLoading ? "Loading..." : "READY"} color={isLoading ? "warning" : "success"} />
      <Chip size="small" label={isOn ? "ON" : "OFF"} color={isOn ? "primary" : "default"} />
    </ListItem>
  );
}

export function FlagTestList() {
  const { open: isDrawerExpanded } = use(NavigationDrawerContext);
  const client = useFlagClient();
  // Survives a collapsed drawer as long as this component stays mounted, since it then returns
  // null without losing its state. Where the drawer unmounts its content, the list starts folded
  // again.
  const [isExpanded, setIsExpanded] = useState(false);
  // Must follow the hooks, because the drawer can open and close between renders and the number of
  // hooks called may not change.
  if (!isDrawerExpanded) return null;

  const isConnected = !client.isDisconnected;
  // Serves as text and as part of each row's key. When "connected" turns into "disconnected" the
  // keys change, React mounts new rows, and each row's flag hook starts afresh instead of carrying
  // over state from before.
  const status = isConnected ? "connected" : "disconnected";

  // `client.disconnect` is passed as a bare function, so it has to work without `this` and
  // receives the click event. `reloadPage` is wrapped so that the event does not reach it as an
  // argument.
  return (
    <Paper elevation={0} sx={{ m: 1, px: 1.5, flexShrink: 0, whiteSpace: "normal", overflowWrap: "anywhere" }}>
      <Box sx={{ display: "flex", alignItems: "center", justifyContent: "space-between" }}>
        <Typography variant="body2">Split Test Controls</Typography>
        <IconButton size="small" aria-label="Split Test Controls" aria-expanded={isExpanded} onClick={() => setIsExpanded(!isExpanded)}>
          {isExpanded ? <ExpandLessIcon /> : <ExpandMoreIcon />}
        </IconButton>
      </Box>
      {isExpanded && (
        <>
          <Typography variant="body2" gutterBottom>
            Status: <b>{status}</b>
            {!client.treatments && " (not ready)"}
          </Typography>
          <Button
            size="small"
            variant="outlined"
            startIcon={isConnected && <PowerOffIcon />}
            onClick={isConnected ? client.disconnect : () => reloadPage()}
          >
            {isConnected ? "Disconnect" : "Reconnect"}
          </Button>
          <List dense>
            {testCases.map((testCase) => (
              <FlagTestRow key={`${testCase.featureKey}-${status}`} {...testCase} forceDisconnected={!isConnected} />
            ))}
          </List>
        </>
      )}
    </Paper>
  );
}
