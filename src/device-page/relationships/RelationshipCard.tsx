/*
 * Shows one relationship as a card with its icon, label and state, and opens the dialogs for a
 * power cycle or for identifying a port. The hook holds which dialog is open and what its
 * confirmation does; the component only draws and opens. Confirming a power cycle goes through
 * `useCommand` to the parent's `onPowerCycle`, and the parent's new `row` then brings the changed
 * state back to the card.
 */
import Cancel from "@mui/icons-material/Cancel";
import CheckCircle from "@mui/icons-material/CheckCircle";
import ErrorOutlined from "@mui/icons-material/ErrorOutlined";
import GpsFixed from "@mui/icons-material/GpsFixed";
import Power from "@mui/icons-material/Power";
import PowerSettingsNew from "@mui/icons-material/PowerSettingsNew";
import SettingsEthernet from "@mui/icons-material/SettingsEthernet";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import {
  type DeviceRelationship,
  isIdentifyPortRow,
  isOutletRow,
  labelParts,
  RelationshipState,
  sampleCandidates,
} from "./DeviceRelationship";
import { IdentifyPortDialog, PowerCycleDialog } from "./relationshipDialogs";

type Props = { row: DeviceRelationship; disabled: boolean; onPowerCycle(id: string): Promise<void> };

/**
 * Looked up by a row's `connectionState`, so a state added to `RelationshipState` needs an icon
 * here too.
 */
const stateIcons = {
  connected: <CheckCircle color="success" titleAccess="Connected" />,
  disconnected: <Cancel color="error" titleAccess="Disconnected" />,
  warning: <ErrorOutlined color="warning" titleAccess="Warning" />,
};

function useRelationshipCard({ row, onPowerCycle }: Props) {
  // One value for both dialogs means that they can't be open together; undefined means that
  // neither is.
  const [dialog, setDialog] = useState<"power cycle" | "identify">();
  const { run, isBusy } = useCommand();
  const { enqueueSuccessSnackbar } = useSnackbar();
  const close = () => setDialog(undefined);

  // Returns a promise that lasts as long as the command, which is what keeps the dialog in its
  // working state.
  async function powerCycle() {
    const isSent = await run({
      send: () => onPowerCycle(row.id),
      success: `Power cycle command sent to ${row.deviceName}`,
      failure: "Failed to power cycle device. Please try again.",
    });
    // After a failure the dialog stays open, so the user can confirm again without starting over.
    if (isSent) close();
  }

  // Async although it awaits nothing, because the dialog calls `finally` on what `onConfirm`
  // returns.
  async function identify() {
    enqueueSuccessSnackbar("Device identified successfully");
    close();
  }

  return { dialog, setDialog, close, isBusy, powerCycle, identify };
}

export function RelationshipCard(props: Props) {
  // `disabled` comes from the parent and blocks both buttons that open a dialog. The power cycle
  // button also needs the row itself to be connected, so a row in the warning or disconnected
  // state can't be cycled. Each dialog is mounted only while it is open and so starts with fresh
  // state every time.
  const { row, disabled } = props;
  const { dialog, setDialog, close, isBusy, powerCycle, identify } = useRelationshipCard(props);
  const { number, text } = labelParts(row);
  // An unidentified port has no useful label, so the card offers the identify button in its place
  // and greys the icon.
  const isUnidentified = isIdentifyPortRow(row);
  // The capital letter matters: JSX would take a lower-case name for an HTML element.
  const Icon = isOutletRow(row) ? Power : SettingsEthernet;

  return (
    <Paper variant="outlined">
      <Stack direction="row" sx={{ alignItems: "center", gap: 2, p: 2, minHeight: 88 }}>
        <Box sx={{ display: "flex", p: 2, borderRadius: 2, bgcolor: isUnidentified ? "action.disabledBackground" : "action.hover" }}>
          <Icon color={isUnidentified ? "disabled" : "primary"} />
        </Box>
        <Box sx={{ flex: 1, minWidth: 0 }}>
          <Typography component="h3" sx={{ fontWeight: "bold" }}>
            {row.deviceName}
          </Typography>
          {isUnidentified ? (
            <Button variant="text" size="small" startIcon={<GpsFixed />} disabled={disabled} onClick={() => setDialog("identify")}>
              Identify Port
            </Button>
          ) : (
            <Typography variant="body2">
              <Box component="span" sx={{ color: "text.secondary" }}>
                {number}
              </Box>{" "}
              {text}
            </Typography>
          )}
        </Box>
        {stateIcons[row.connectionState]}
      </Stack>
      <Divider />
      <Button
        variant="text"
        startIcon={<PowerSettingsNew />}
        loading={isBusy}
        sx={{ m: 1 }}
        disabled={disabled || row.connectionState !== RelationshipState.Connected}
        onClick={() => setDialog("power cycle")}
      >
        POWER CYCLE {isOutletRow(row) ? "OUTLET" : "PORT"}
      </Button>
      {dialog === "power cycle" && <PowerCycleDialog deviceName={row.deviceName} onClose={close} onConfirm={powerCycle} />}
      {dialog === "identify" && <IdentifyPortDialog candidates={sampleCandidates} onClose={close} onConfirm={identify} />}
    </Paper>
  );
}
