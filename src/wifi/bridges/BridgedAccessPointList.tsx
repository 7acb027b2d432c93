/*
 * Draws a location's bridges as cards, or a hint when there are none. Nothing is kept or sent
 * here: the parent hands down the bridges and four callbacks, and each card passes its own bridge
 * or id to them. A change becomes visible when the parent passes new items.
 */
import Cancel from "@mui/icons-material/Cancel";
import CheckCircle from "@mui/icons-material/CheckCircle";
import Delete from "@mui/icons-material/Delete";
import MenuItem from "@mui/material/MenuItem";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { MoreMenu } from "~/ui/menus/MoreMenu";
import { removalEntry } from "~/ui/menus/removalEntry";
import { AccessPointName, BridgeFact } from "./bridgeFacts";
import type { WirelessBridge } from "./useWirelessBridges";

/**
 * The test needs the whole bridge, as its dialog shows both ends; the others get along with the
 * id.
 */
type Actions = {
  onToggleEnabled(id: string, enabled: boolean): void;
  onEdit(id: string): void;
  onRunConnectionTest(bridge: WirelessBridge): void;
  onDelete(id: string): Promise<unknown>;
};

/**
 * The callbacks travel on as one rest object, so an added action needs no change here.
 */
export function BridgedAccessPointList({ items, ...actions }: Actions & { items: WirelessBridge[] }) {
  return (
    <Stack spacing={3}>
      <Typography variant="h5">Bridged Access Points</Typography>
      {items.length === 0 && <Typography>No bridges created. Please create a bridge to get started.</Typography>}
      {items.map((bridge) => (
        <BridgedAccessPointCard key={bridge.id} bridge={bridge} {...actions} />
      ))}
    </Stack>
  );
}

/**
 * The switch is controlled: it shows bridge.enabled, so a click moves it only once the parent
 * passes a changed bridge. The role is set because the input underneath is a checkbox.
 */
function BridgedAccessPointCard({ bridge, ...actions }: Actions & { bridge: WirelessBridge }) {
  return (
    <Paper variant="outlined" sx={{ p: 3, display: "flex", flexWrap: "wrap", alignItems: "center", gap: 4 }}>
      <BridgeFact caption="STATUS">
        {bridge.status ? <CheckCircle color="success" titleAccess="Connected" /> : <Cancel color="error" titleAccess="Not connected" />}
      </BridgeFact>
      <BridgeFact caption="WIRED ACCESS POINT">
        <AccessPointName {...bridge.wiredAccessPoint} />
      </BridgeFact>
      <BridgeFact caption="BRIDGED ACCESS POINT">
        <AccessPointName {...bridge.bridgedAccessPoint} />
      </BridgeFact>
      <Switch
        checked={bridge.enabled}
        onChange={(_, isOn) => actions.onToggleEnabled(bridge.id, isOn)}
        slotProps={{ input: { role: "switch", "aria-label": "Enable bridge" } }}
      />
      <MoreMenu aria-label="More actions">
        <MenuItem onClick={() => actions.onEdit(bridge.id)}>Edit Bridge</MenuItem>
        <MenuItem onClick={() => actions.onRunConnectionTest(bridge)}>Run Connection Test</MenuItem>
        <MenuItem sx={removalEntry} onClick={() => actions.onDelete(bridge.id)}>
          <Delete fontSize="small" sx={{ mr: 1 }} />
          Delete Bridge
        </MenuItem>
      </MoreMenu>
    </Paper>
  );
}
