import { useEffect, useEffectEvent, useState } from "react";
import { useDispatch } from "react-redux";
import { useLocationIds } from "~/locations/useLocationIds";
import { useReadOnOpening } from "~/services/useReadOnOpening";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { siteWifiApi } from "../site/siteWifi.slice";
import { type ProximityWarning, wifiJobsApi } from "./wifiJobs.slice";

const POLL_MS = 5000;
const NO_WARNINGS: ProximityWarning[] = [];

const readStatus = wifiJobsApi.endpoints.getWifiJobStatus;

/** The service reports a job late, so one that was "started" ends only after it has been "seen". */
type JobPhase = "idle" | "started" | "seen";

type Options = {
  /** Announce the end of a proximity check. */
  apProximity?: boolean;
  /** Announce the end of a channel optimisation. */
  channelOpt?: boolean;
  /** Also follow those that were started elsewhere. */
  autoStart?: boolean;
};

export const ALL_JOBS: Options = { apProximity: true, channelOpt: true, autoStart: true };

/** Follows the proximity check and the channel optimisation at the location of the route. */
export function useWifiJobPoller({ apProximity = false, channelOpt = false, autoStart = false }: Options = {}) {
  const { locationId } = useLocationIds();
  const dispatch = useDispatch();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [proximity, setProximity] = useState<JobPhase>("idle");
  const [optimization, setOptimization] = useState<JobPhase>("idle");
  const [hasStartedJob, setHasStartedJob] = useState(false);

  const skip = !locationId || !(autoStart || hasStartedJob);
  const status = readStatus.useQueryState({ locationId }, { skip });
  const isBusyApProximity = Boolean(status.currentData?.isProximityCheckInProgress);
  const isBusyChannelOpt = Boolean(status.currentData?.isChannelOptimizationInProgress);
  const hasAnyActiveJob = proximity !== "idle" || optimization !== "idle";
  // A job that is not announced locks the screen all the same, and only a later answer unlocks it.
  const hasSilentJob = (isBusyApProximity && !apProximity) || (isBusyChannelOpt && !channelOpt);
  readStatus.useQuerySubscription(
    { locationId },
    { skip, refetchOnMountOrArgChange: true, pollingInterval: hasAnyActiveJob || hasSilentJob ? POLL_MS : 0 },
  );

  const isFresh = useReadOnOpening(status) === "answered";
  const onRequestEnded = useEffectEvent(() => {
    if (status.isError) {
      if (hasAnyActiveJob) enqueueErrorSnackbar("Failed to check job status. Retrying...");
      return;
    }
    const adopts = autoStart && isFresh;
    const reloadRadios = () => dispatch(siteWifiApi.util.invalidateTags(["wifiRadiosV1"]));

    if (isBusyApProximity && (proximity === "started" || (adopts && apProximity))) setProximity("seen");
    if (!isBusyApProximity && proximity === "seen" && apProximity) {
      setProximity("idle");
      enqueueSuccessSnackbar("AP Proximity check has completed.");
    }

    if (isBusyChannelOpt && (optimization === "started" || (optimization === "idle" && adopts && channelOpt))) {
      setOptimization("seen");
      reloadRadios();
    }
    if (!isBusyChannelOpt && optimization === "seen" && channelOpt) {
      setOptimization("idle");
      enqueueSuccessSnackbar("Channel optimization has completed.");
      reloadRadios();
    }
  });
  const endedRequest = status.isFetching ? undefined : status.requestId;
  useEffect(() => {
    if (endedRequest) onRequestEnded();
  }, [endedRequest]);

  function start(setPhase: (phase: JobPhase) => void) {
    if (!locationId) return;
    setHasStartedJob(true);
    setPhase("started");
  }

  return {
    isBusyApProximity,
    isBusyChannelOpt,
    hasAnyActiveJob,
    /** Both are for after the service has accepted the job. */
    startProximityJob: () => start(setProximity),
    startChannelOptJob: () => start(setOptimization),
    stopAllJobs() {
      setProximity("idle");
      setOptimization("idle");
    },
    proximityWarnings: status.currentData?.proximityWarnings ?? NO_WARNINGS,
    error: status.error,
    isLoading: status.isLoading,
  };
}
