/*
 * Shows the link of one bridge and runs the connection test for it. The first opening starts a
 * test by itself; later ones show the result still held in state, which lasts as long as the
 * dialog stays mounted. A run's answer goes into that state and also switches on the read of the
 * stored test. Runs started by opening and by the button share one command, whose busy flag steers
 * both the spinner and the button.
 */
import CheckCircle from "@mui/icons-material/CheckCircle";
import ErrorIcon from "@mui/icons-material/Error";
import Troubleshoot from "@mui/icons-material/Troubleshoot";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Dialog from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Divider from "@mui/material/Divider";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Table from "@mui/material/Table";
import TableBody from "@mui/material/TableBody";
import TableCell from "@mui/material/TableCell";
import TableRow from "@mui/material/TableRow";
import Typography from "@mui/material/Typography";
import { useEffect, useEffectEvent, useState } from "react";
import { DialogCloseActions } from "~/ui/dialogs/DialogCloseActions";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { useCommand } from "~/ui/writes/useCommand";
import { AccessPointName, BridgeFact } from "./bridgeFacts";
import type { WirelessBridge } from "./useWirelessBridges";
import { type ConnectionTestResult, wirelessBridgesApi } from "./wirelessBridges.slice";

type Connection = { status?: string; linkUptime?: string; health?: string };
type Props = { open: boolean; onClose(): void; data?: Connection; bridgedData: WirelessBridge };

/** Key it by the wired access point, to which its results belong. */
export function ConnectionTestDialog({ open, onClose, data = {}, bridgedData }: Props) {
  const { deviceId = "" } = bridgedData.wiredAccessPoint;
  const isSmall = useIsBelow("sm");
  const [result, setResult] = useState<ConnectionTestResult>();
  const [send] = wirelessBridgesApi.useRunBridgeConnectionTestMutation();
  // Skipped until a run has answered, so opening the dialog doesn't by itself read an earlier
  // test.
  const stored = wirelessBridgesApi.useGetBridgeConnectionTestQuery({ deviceId }, { skip: !result }).currentData;
  const { run, isBusy } = useCommand();

  // setResult is reached only when the request succeeds, so a failed run leaves the former result
  // in place.
  const runTest = () =>
    run({ send: () => send({ deviceId }).unwrap().then(setResult), failure: "Unable to run the connection test. Please try again." });
  // As an effect event it sees the current result and isBusy without making them dependencies.
  // Otherwise the end of a failed run, which changes isBusy and leaves no result, would start the
  // next one at once.
  const onOpened = useEffectEvent(() => {
    if (!result && !isBusy) runTest();
  });
  // Runs when open changes. Opened again after a success, the dialog starts nothing; after a first
  // run that failed, it tries again.
  useEffect(() => {
    if (open) onOpened();
  }, [open]);

  const runButton = (
    <Button variant="text" size="small" startIcon={<Troubleshoot />} loading={isBusy} loadingPosition="start" onClick={runTest}>
      Run Test
    </Button>
  );
  return (
    <Dialog open={open} fullWidth maxWidth="sm" onClose={onClose}>
      <DialogTitle>Connection Test</DialogTitle>
      <DialogContent>
        <Typography>Verify that your Access Points are properly linked by running a health test.</Typography>
        <BridgedDevicesPanel bridge={bridgedData} />
        <Stack component={Paper} variant="outlined" spacing={3} sx={{ p: 3 }}>
          <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
            <Typography variant="h6" component="h3">
              Connection
            </Typography>
            {!isSmall && runButton}
          </Stack>
          <BridgeConnectionStatus {...data} />
          {isSmall && runButton}
          <Divider />
          <Typography variant="h6" component="h3">
            Test Results
          </Typography>
          <Divider />
          {isBusy && <CircularProgress aria-label="Testing" size={28} sx={{ alignSelf: "center" }} />}
          {(!isBusy || stored) && <ConnectionTestResults {...(result ?? stored)} />}
        </Stack>
      </DialogContent>
      <DialogCloseActions onClose={onClose} />
    </Dialog>
  );
}

function BridgedDevicesPanel({ bridge }: { bridge: WirelessBridge }) {
  return (
    <Paper variant="outlined" sx={{ p: 3, my: 3 }}>
      <Typography variant="h6" component="h3">
        Bridged Devices
      </Typography>
      <Stack direction="row" sx={{ flexWrap: "wrap", gap: 3, mt: 2 }}>
        <BridgeFact caption="Wired Access Point">
          <AccessPointName {...bridge.wiredAccessPoint} />
        </BridgeFact>
        <BridgeFact caption="Bridged Access Point">
          <AccessPointName {...bridge.bridgedAccessPoint} />
        </BridgeFact>
      </Stack>
    </Paper>
  );
}

/**
 * Parts that aren't known show a dash. A missing status gets no icon at all, and a status other
 * than exactly "Online" gets the error icon.
 */
function BridgeConnectionStatus({ status, linkUptime = "-", health = "-" }: Connection) {
  return (
    <Stack direction={{ xs: "column", sm: "row" }} sx={{ gap: 3 }}>
      <BridgeFact caption="Status">
        {status && (status === "Online" ? <CheckCircle color="success" /> : <ErrorIcon color="error" />)}
        {status ?? "-"}
      </BridgeFact>
      <BridgeFact caption="Link Uptime">{linkUptime}</BridgeFact>
      <BridgeFact caption="Health">{health}</BridgeFact>
    </Stack>
  );
}

/**
 * Value and rating share this colour, and only the exact word "Poor" gives them the error colour.
 */
const inkOf = (rating: string) => ({ color: rating === "Poor" ? "ink.error" : "text.primary" });

/**
 * The labels serve as keys in both layouts, so they must differ within one result.
 */
function ConnectionTestResults({ metrics = [] }: ConnectionTestResult) {
  const isSmall = useIsBelow("sm");
  // Before the first result there are no metrics, and no empty table is drawn then.
  if (metrics.length === 0) return null;
  // Below sm each metric becomes a block of three lines instead of a table row.
  if (isSmall) {
    return metrics.map(({ label, value, rating }) => (
      <div key={label}>
        <Typography>{label}</Typography>
        <Typography sx={inkOf(rating)}>{value}</Typography>
        <Typography sx={inkOf(rating)}>{rating}</Typography>
        <Divider sx={{ mt: 2 }} />
      </div>
    ));
  }
  return (
    <Table size="small" aria-label="Test Results">
      <TableBody>
        {metrics.map(({ label, value, rating }) => (
          <TableRow key={label}>
            <TableCell component="th" scope="row" width="35%">
              {label}
            </TableCell>
            <TableCell width="35%" sx={inkOf(rating)}>
              {value}
            </TableCell>
            <TableCell sx={inkOf(rating)}>{rating}</TableCell>
          </TableRow>
        ))}
      </TableBody>
    </Table>
  );
}
