/*
 * Shows the outcome of the last proximity scan and lets the user start another. The page and its
 * card both call useApProximityCheck: the page takes the warnings and the download rows from it,
 * the card the start command and the state of the status read. A new scan keeps the card busy
 * through three stages: the request, the wait until the job poller reports the job, and the job
 * itself.
 */
import TrackChanges from "@mui/icons-material/TrackChanges";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect, useEffectEvent, useState } from "react";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PageBase } from "~/ui/page/PageBase";
import { ALL_JOBS, useWifiJobPoller } from "../jobs/useWifiJobPoller";
import { ProximityWarningsReport } from "./ProximityWarningsReport";
import { useApProximityCheck } from "./useApProximityCheck";

/** A check may end before the service has once reported it. */
const START_LIMIT_MS = 30_000;

export function ApProximityCheckPage() {
  const { proximityWarnings, proximityWarningsForDownload, lastProximityScan } = useApProximityCheck();
  return (
    <PageBase
      page="ap-proximity-check"
      title="AP Proximity Check"
      description="Check for overlapping-channel interference between managed APs"
      useMaxWidth
    >
      <Stack spacing={6}>
        <ProximityReportCard numOfWarningsFound={proximityWarnings.length} lastProximityScan={lastProximityScan} />
        <ProximityWarningsReport warnings={proximityWarnings} downloadResults={proximityWarningsForDownload} />
      </Stack>
    </PageBase>
  );
}

function ProximityReportCard({ numOfWarningsFound = 0, lastProximityScan }: { numOfWarningsFound?: number; lastProximityScan?: string }) {
  const { canStart, isLoading, handleCheckProximity, statusRead } = useApProximityCheck();
  const jobs = useWifiJobPoller(ALL_JOBS);
  // Bridges the gap between the accepted request and the first poll that reports the job. Without
  // it the button would be free for a second click in between.
  const [isStarting, setIsStarting] = useState(false);
  // Setting state while rendering makes React render again at once, before the browser paints. The
  // condition is false in that second pass, so it can't loop.
  if (isStarting && jobs.isBusyApProximity) setIsStarting(false);
  const isBusy = isStarting || isLoading || jobs.isBusyApProximity;

  // As an effect event this reads the value jobs has when the timer fires, so jobs need not be a
  // dependency that would restart the timer. The polling is left alone while isBusyChannelOpt is
  // set.
  const stopWaiting = useEffectEvent(() => {
    setIsStarting(false);
    if (!jobs.isBusyChannelOpt) jobs.stopAllJobs();
  });
  // The limit counts from the service's answer, not from the click: a request that takes 5 seconds
  // gives up about 35 seconds after the click. The cleanup cancels the timer once the job is
  // reported or the card unmounts.
  useEffect(() => {
    if (!isStarting || isLoading) return;
    const timer = setTimeout(stopWaiting, START_LIMIT_MS);
    return () => clearTimeout(timer);
  }, [isStarting, isLoading]);

  // The flag is set before the request, so the card is busy from the click on. A false answer,
  // from a missing location or a refused request, clears it at once and no polling begins.
  async function runScan() {
    setIsStarting(true);
    if (await handleCheckProximity()) jobs.startProximityJob();
    else setIsStarting(false);
  }

  function body() {
    if (isBusy) {
      return (
        <Stack direction="row" sx={{ alignItems: "center", gap: 3 }}>
          <CircularProgress aria-hidden size={24} />
          <Typography>Scanning for distance...</Typography>
        </Stack>
      );
    }
    // currentData is undefined until the current location has an answer, so both the first load
    // and a failed first read end here.
    if (!statusRead.currentData) return <WaitOrFailure read={statusRead} text="The last scan could not be read." />;
    if (jobs.proximityWarnings.length === 0) return <Typography>There are no results. Run scan to view any warnings.</Typography>;
    // The captions are the object's keys, so they serve as React keys too and appear in the order
    // written.
    return (
      <Stack direction="row" sx={{ flexWrap: "wrap", columnGap: 10, rowGap: 2 }}>
        {Object.entries({ "Warnings Found:": numOfWarningsFound, "Last Scan:": lastProximityScan }).map(([caption, value]) => (
          <div key={caption}>
            <Typography variant="caption" color="textSecondary">
              {caption}
            </Typography>
            <Typography>{value}</Typography>
          </div>
        ))}
      </Stack>
    );
  }

  // The status element stays mounted while its content changes, which lets a screen reader
  // announce the move from scanning to result. The spinner is hidden from it because the text
  // beside it says the same.
  return (
    <Paper variant="outlined" sx={{ p: 3, boxSizing: "border-box", width: { xs: "100%", md: "75%" } }}>
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", mb: 3 }}>
        <Typography variant="h5">Proximity Report</Typography>
        <Button
          variant="text"
          startIcon={<TrackChanges />}
          loading={isBusy}
          loadingPosition="start"
          disabled={!canStart || jobs.isBusyChannelOpt}
          onClick={runScan}
        >
          {isBusy ? "Running Check..." : "Run Scan"}
        </Button>
      </Stack>
      <div role="status">{body()}</div>
    </Paper>
  );
}
