import { useEffect, useEffectEvent, useState } from "react";
import { failureText, isRefusal } from "~/services/failure";
import { localJson } from "~/services/storage/useStorage";
import { store } from "~/services/store";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type DeviceInterface, isComplete } from "./deviceInterface";
import {
  forgetSentInterfaces,
  interfacesApi,
  type JobIds,
  type NetworkConfigJob,
  readInterfaces,
  showSentInterfaces,
  storedInterfaces,
  storedJob,
} from "./interfaces.slice";

/** One key for all devices and tabs. */
const JOB_KEY = "ip-settings-job";
const POLLING_MS = 2000;
/** The device may take 5 minutes to reconnect. A job that nobody can tell of for longer would keep the form closed for good. */
const LONGEST_SILENCE_MS = 6 * 60_000;

type Job = JobIds & { isTest?: boolean };

function runningJobOf(deviceId: string) {
  const job = localJson.read<Job | null>(JOB_KEY);
  return job?.deviceId === deviceId ? job : undefined;
}

/** Rejects when the device took no job. A page that opens meanwhile waits for this, and so finds the job. */
function startJob(deviceId: string, interfaces: DeviceInterface[], isTest: boolean) {
  return storedInterfaces(deviceId).write(async () => {
    const sending = store.dispatch(interfacesApi.endpoints.submitInterfacesConfig.initiate({ deviceId, interfaces }, { track: false }));
    const { jobId } = await sending.unwrap();
    if (!jobId) throw new Error("The device took no job.");
    const job: Job = { deviceId, jobId, isTest };
    localJson.write(JOB_KEY, job);
    if (!isTest) showSentInterfaces(deviceId, interfaces);
    return job;
  });
}

/** None while a job runs: only its end tells what the device holds, and until then it may not report the passphrase. */
export const interfacesOnOpening = async (deviceId: string) => (runningJobOf(deviceId) ? [] : readInterfaces(deviceId));

function hasSucceeded({ state, testResult }: NetworkConfigJob) {
  const foundNothing = testResult?.ipAddress === "" && testResult.subnetMask === "" && testResult.defaultGateway === "";
  return state === "complete" && !foundNothing;
}

export type InterfacesForm = ReturnType<typeof useNetworkInterfacesForm>;

/** The draft of a device's interfaces, and the job that tests or saves it. A job outlasts a reload. */
export function useNetworkInterfacesForm(deviceId: string, stored: DeviceInterface[]) {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [interfaces, setInterfaces] = useState(stored);
  const [isDirty, setIsDirty] = useState(false);
  const [isSubmitting, setIsSubmitting] = useState(false);
  const [job, setJob] = useState(() => runningJobOf(deviceId));
  const [status, setStatus] = useState<NetworkConfigJob>();
  /** As it was when the job tried it. */
  const [tried, setTried] = useState<DeviceInterface>();

  /** Without an index, a save. */
  async function submit(testedIndex?: number) {
    if (isSubmitting || job) return;
    const isTest = testedIndex !== undefined;
    setIsSubmitting(true);
    setStatus(undefined);
    setTried(isTest ? interfaces[testedIndex] : undefined);
    const sent = interfaces.map((entry, index) => (index === testedIndex ? { ...entry, test: true } : entry));
    try {
      setJob(await startJob(deviceId, sent, isTest));
    } catch (failure) {
      enqueueErrorSnackbar(failureText(failure, `Failed to submit ${isTest ? "test " : ""}configuration`));
    }
    setIsSubmitting(false);
  }

  async function showStored() {
    setIsDirty(false);
    try {
      const latest = await readInterfaces(deviceId);
      setInterfaces(latest);
      return latest;
    } catch {
      enqueueErrorSnackbar("Failed to get IP settings");
    }
  }

  /** Without an `outcome` nobody knows how the job has ended. */
  const finish = useEffectEvent(async ({ jobId, isTest }: Job, outcome?: NetworkConfigJob) => {
    if (runningJobOf(deviceId)?.jobId === jobId) localJson.write(JOB_KEY, null);
    const hasWorked = Boolean(outcome && hasSucceeded(outcome));
    if (hasWorked) {
      enqueueSuccessSnackbar(isTest ? "Test Complete" : "Updated IP Settings");
    } else {
      const failure = isTest ? "Test Failed" : "Failed to update IP Settings";
      enqueueErrorSnackbar(outcome ? failure : "An error occured");
      if (!isTest) forgetSentInterfaces(deviceId);
    }
    const wasSentHere = isDirty || tried;
    if (hasWorked && !isTest) setTried((await showStored())?.find(({ enabled }) => enabled));
    else if (!wasSentHere) await showStored();
    setJob(undefined);
  });

  useEffect(() => {
    if (!job) return;
    let isFollowed = true;
    let silentSince: number | undefined;
    const poll = async () => {
      let latest: NetworkConfigJob | undefined;
      let isKnown = true;
      try {
        latest = await storedJob({ deviceId: job.deviceId, jobId: job.jobId }).read();
      } catch (failure) {
        silentSince ??= Date.now();
        isKnown = !isRefusal(failure) && Date.now() - silentSince < LONGEST_SILENCE_MS;
      }
      if (latest) silentSince = undefined;
      if (!isFollowed) return;
      setStatus(latest ?? { state: "running", stateMessage: "The progress can't be read at the moment. Trying again." });
      const hasEnded = latest?.state === "complete" || latest?.state === "failed";
      // The job goes on without the line, which its own changes may have cut.
      if (isKnown && !hasEnded) timer = setTimeout(poll, POLLING_MS);
      else void finish(job, latest);
    };
    let timer = setTimeout(poll, POLLING_MS);
    return () => {
      isFollowed = false;
      clearTimeout(timer);
    };
  }, [job]);

  return {
    interfaces,
    isDirty,
    isValid: isDirty && interfaces.every(isComplete),
    isPolling: isSubmitting || Boolean(job),
    stateMessage: status?.stateMessage,
    /** Only of an interface that is still as it was tried. */
    testResultOf: (entry: DeviceInterface) => (entry === tried && status && hasSucceeded(status) ? status.testResult : undefined),
    submit,
    showStored,
    edit(next: DeviceInterface[]) {
      setInterfaces(next);
      setIsDirty(true);
    },
  };
}
