import { useEffect, useEffectEvent, useState } from "react";
import { localJson } from "~/services/storage/useStorage";
import { store } from "~/services/store";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type DeviceInterface, isComplete } from "./deviceInterface";
import { interfacesApi, type JobIds, type NetworkConfigJob, showSavedInterfaces, storedInterfaces, storedJob } from "./interfaces.slice";

/** One key for all devices and tabs. */
const JOB_KEY = "ip-settings-job";
const POLLING_MS = 2000;

/** `saved` is what the device holds after a job that is no test. */
type Job = JobIds & { isTest?: boolean; saved?: DeviceInterface[] };

function runningJobOf(deviceId: string) {
  const job = localJson.read<Job | null>(JOB_KEY);
  return job?.deviceId === deviceId ? job : undefined;
}

/** Answers nothing when the device took no job. A page that opens meanwhile waits for this, and so finds the job. */
function startJob(deviceId: string, interfaces: DeviceInterface[], isTest: boolean) {
  return storedInterfaces(deviceId).write(async () => {
    const { data } = await store.dispatch(
      interfacesApi.endpoints.submitInterfacesConfig.initiate({ deviceId, interfaces }, { track: false }),
    );
    if (!data?.jobId) return undefined;
    const job: Job = { deviceId, jobId: data.jobId, isTest };
    // A page that is opened anew shows the passphrase only once the device tells it.
    localJson.write(JOB_KEY, { ...job, saved: interfaces.map((entry) => ({ ...entry, ...(entry.apKey && { apKey: "" }) })) });
    return { ...job, saved: interfaces };
  });
}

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

  /** Without an index, a save. */
  async function submit(testedIndex?: number) {
    if (isSubmitting || job) return;
    const isTest = testedIndex !== undefined;
    setIsSubmitting(true);
    setStatus(undefined);
    const sent = interfaces.map((entry, index) => (index === testedIndex ? { ...entry, test: true } : entry));
    const started = await startJob(deviceId, sent, isTest);
    setIsSubmitting(false);
    setJob(started);
    if (!started) enqueueErrorSnackbar(`Failed to submit ${isTest ? "test " : ""}configuration`);
  }

  async function readSaved() {
    setIsDirty(false);
    try {
      setInterfaces((await storedInterfaces(deviceId).read()).interfaces ?? []);
    } catch {
      enqueueErrorSnackbar("Failed to get IP settings");
    }
  }

  /** Without an `outcome` the job could not be followed to its end. */
  const finish = useEffectEvent(async ({ jobId, isTest, saved }: Job, outcome?: NetworkConfigJob) => {
    if (runningJobOf(deviceId)?.jobId === jobId) localJson.write(JOB_KEY, null);
    if (!outcome) enqueueErrorSnackbar("An error occured");
    if (outcome && hasSucceeded(outcome)) {
      enqueueSuccessSnackbar(isTest ? "Test Complete" : "Updated IP Settings");
      if (!isTest) {
        if (saved) showSavedInterfaces(deviceId, saved);
        await readSaved();
      }
    } else {
      enqueueErrorSnackbar(isTest ? "Test Failed" : "Failed to update IP Settings");
    }
    setJob(undefined);
  });

  useEffect(() => {
    if (!job) return;
    let isFollowed = true;
    const poll = async () => {
      const latest = await storedJob({ deviceId: job.deviceId, jobId: job.jobId })
        .read()
        .catch(() => undefined);
      if (!isFollowed) return;
      setStatus(latest);
      if (latest && latest.state !== "complete" && latest.state !== "failed") timer = setTimeout(poll, POLLING_MS);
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
    testResult: status && hasSucceeded(status) ? status.testResult : undefined,
    submit,
    edit(next: DeviceInterface[]) {
      setInterfaces(next);
      setIsDirty(true);
    },
  };
}
