/*
 * Two outlined cards with one switch each, for the home position and for PTZ tracking. The first
 * takes its state and its write from the same hook as the settings card, the second from the zone
 * rules that its parent passes in.
 */
import Paper from "@mui/material/Paper";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { SwitchLine } from "../../controls/SwitchLine";
import type { ZoneRules } from "../../zones/zoneRecords";
import { useSmartTrackingHomePosition } from "../useSmartTrackingHomePosition";

/**
 * A failed read shows the message in place of the card, while a read still loading shows the
 * switch disabled.
 */
export function SmartTrackingHomePositionCard() {
  const { read, smartTrackingHomePosition, canSet, setPTZLockData } = useSmartTrackingHomePosition();
  if (isFailedRead(read)) return <WaitOrFailure read={read} text="The home position could not be read." />;

  return (
    <Paper variant="outlined" sx={{ p: 3 }}>
      <SwitchLine title="Smart Tracking Home Position" value={smartTrackingHomePosition} disabled={!canSet} onChange={setPTZLockData}>
        Set as home position for Smart Tracking
      </SwitchLine>
    </Paper>
  );
}

/**
 * The switch is disabled until the parent has `rules`, and a change hands `ptzSmartTracking` alone
 * to `update`.
 */
export function PtzSmartTrackingCard({ rules, update }: { rules?: ZoneRules; update(changes: ZoneRules): unknown }) {
  return (
    <Paper variant="outlined" sx={{ p: 3 }}>
      <SwitchLine
        title="PTZ Smart Tracking"
        value={rules?.ptzSmartTracking}
        disabled={!rules}
        onChange={(ptzSmartTracking) => update({ ptzSmartTracking })}
      >
        Must be set to active to enable automatic object detection
      </SwitchLine>
    </Paper>
  );
}
