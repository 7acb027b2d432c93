/*
 * Draws the relationships of a device as a collapsible grid of cards, behind a feature flag. The
 * rows live in this widget's state, which starts from the samples, so a change of state lasts only
 * while the widget is mounted. A card reports a power cycle through `handlePowerCycle`, which sets
 * the row to warning and, after a short wait, back to connected. When the device itself is
 * unreachable, the cards are disabled.
 */
import AccountTreeOutlined from "@mui/icons-material/AccountTreeOutlined";
import Grid from "@mui/material/Grid";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useWaitSeconds } from "~/ui/writes/useWaitSeconds";
import { ConfigurationToggle } from "../cards/ConfigurationToggle";
import { ExpandArrow } from "../cards/ExpandArrow";
import type { DeviceContextRecord } from "../DeviceContext";
import type { WidgetProps } from "../WidgetProps";
import { RelationshipState, sampleRelationships } from "./DeviceRelationship";
import { RelationshipCard } from "./RelationshipCard";

/**
 * How long a row stays in the warning state after a power cycle, during which its button is
 * disabled.
 */
const POWER_CYCLE_SECONDS = 3;

function useDeviceRelationships({ connectionState }: DeviceContextRecord) {
  const [isExpanded, setIsExpanded] = useState(true);
  const [relationships, setRelationships] = useState(sampleRelationships);
  const wait = useWaitSeconds();

  // Works from the latest rows, not those of the render that called it, since the second call
  // comes seconds later and other rows may have changed by then. An unknown `id` changes nothing.
  function setState(id: string, state: RelationshipState) {
    setRelationships((rows) => rows.map((row) => (row.id === id ? { ...row, connectionState: state } : row)));
  }

  async function handlePowerCycle(id: string) {
    setState(id, RelationshipState.Warning);
    // Deliberately not awaited: the promise returned to the card resolves at once, so its dialog
    // can close while the row still shows the warning. The check of `isStillShown` keeps the state
    // from being set when the wait reports that the widget has gone.
    wait(POWER_CYCLE_SECONDS).then((isStillShown) => isStillShown && setState(id, RelationshipState.Connected));
  }

  return {
    isExpanded,
    relationships,
    isDisconnected: isUnreachable(connectionState),
    toggleExpanded: () => setIsExpanded(!isExpanded),
    handlePowerCycle,
  };
}

export default function DeviceRelationshipsWidget({ deviceDetails, widgetData }: WidgetProps) {
  const [isOn] = useSplitTreatment(FeatureFlag.deviceRelationships);
  const { isExpanded, relationships, isDisconnected, toggleExpanded, handlePowerCycle } = useDeviceRelationships(deviceDetails);
  // This return has to stay below the hooks, which React needs in the same order on every render,
  // whether the flag is on or off.
  if (!isOn) return null;

  const title = (
    <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
      <AccountTreeOutlined color="primary" />
      <Typography variant="h2">{widgetData.title || "Device Relationships"}</Typography>
    </Stack>
  );
  return (
    <ConfigurationToggle
      title={title}
      connectionState={deviceDetails.connectionState}
      action={<ExpandArrow isExpanded={isExpanded} />}
      isExpanded={isExpanded}
      onTitleBarClick={toggleExpanded}
    >
      {isExpanded && (
        <Grid container spacing={2}>
          {relationships.length === 0 && <Typography>No device relationships found</Typography>}
          {relationships.map((row) => (
            <Grid key={row.id} size={{ xs: 12, sm: 6, md: 4 }}>
              <RelationshipCard row={row} disabled={isDisconnected} onPowerCycle={handlePowerCycle} />
            </Grid>
          ))}
        </Grid>
      )}
    </ConfigurationToggle>
  );
}
