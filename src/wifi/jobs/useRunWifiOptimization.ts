import { useLocationIds } from "~/locations/useLocationIds";
import { useCommand } from "~/ui/writes/useCommand";
import { wifiJobsApi } from "./wifiJobs.slice";

export function useRunWifiOptimization() {
  const { locationId } = useLocationIds();
  const [start] = wifiJobsApi.useStartWifiOptimizationMutation();
  const { run, isBusy } = useCommand();

  /** Answers whether the service has accepted the job, and has told the user either way. */
  const runWiFiOptimization = async () =>
    Boolean(locationId) &&
    run({
      send: () => start({ locationId }).unwrap(),
      success: "Wi-Fi optimization started successfully.",
      failure: "Failed to start Wi-Fi optimization.",
    });

  return { runWiFiOptimization, isOptimizing: isBusy, canStart: Boolean(locationId) };
}
