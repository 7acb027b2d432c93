/*
 * Provides the frame shared by the tool cards and two cards that lead to separate pages, one for
 * the proximity check and one for bridge mode. Both cards follow the same job poller, so a running
 * job changes their buttons without the parent's help. The `disabled` prop adds the parent's own
 * reason to block them.
 */
import TrackChanges from "@mui/icons-material/TrackChanges";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Divider from "@mui/material/Divider";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { useWirelessBridgeRedirect } from "../bridges/useWirelessBridgeRedirect";
import { ALL_JOBS, useWifiJobPoller } from "../jobs/useWifiJobPoller";
import { useApProximityCheck } from "../proximity/useApProximityCheck";

/**
 * The stack would stretch its children to full width, so the selector pulls buttons back to the
 * left. It matches direct children only: a button wrapped in another element would not be covered.
 */
export function ToolCard({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Paper variant="outlined" sx={{ p: 3 }}>
      <Typography variant="h5">{title}</Typography>
      <Divider sx={{ my: 3 }} />
      <Stack sx={{ gap: 3, "& > button": { alignSelf: "flex-start" } }}>{children}</Stack>
    </Paper>
  );
}

/**
 * The button stays usable during a running proximity check and shows a spinner instead of its
 * icon, so the user can still reach the page of that check. Only a channel optimization, or the
 * parent, disables it.
 */
export function ApProximityCheckCard({ disabled = false }) {
  const { isBusyApProximity, isBusyChannelOpt } = useWifiJobPoller(ALL_JOBS);
  const { handlePushToProximityPage } = useApProximityCheck({ skip: true });
  const icon = isBusyApProximity ? <CircularProgress aria-hidden size={16} color="inherit" /> : <TrackChanges />;
  return (
    <ToolCard title="AP Proximity Check">
      <Typography>
        Detects and warns administrators about strong radio interference between managed access points caused by physical proximity or
        excessive TX power levels.
      </Typography>
      <Typography>
        This helps prevent poor roaming, reduced throughput, and unstable connections caused by overly strong overlapping coverage.
      </Typography>
      <Button variant="text" startIcon={icon} disabled={disabled || isBusyChannelOpt} onClick={handlePushToProximityPage}>
        Go to AP Proximity Check
      </Button>
    </ToolCard>
  );
}

/**
 * Unlike the proximity card, this one is blocked by either job, as neither of them belongs to the
 * page it opens.
 */
export function WirelessBridgeModeCard({ disabled = false }) {
  const { isBusyApProximity, isBusyChannelOpt } = useWifiJobPoller(ALL_JOBS);
  const openBridgePage = useWirelessBridgeRedirect();
  return (
    <ToolCard title="Wireless Bridge Mode">
      <Typography>
        Allow access points to connect wirelessly to another network and pass that network connection to wired devices.
      </Typography>
      <Button variant="text" disabled={disabled || isBusyChannelOpt || isBusyApProximity} onClick={openBridgePage}>
        Configure Bridge Mode
      </Button>
    </ToolCard>
  );
}
