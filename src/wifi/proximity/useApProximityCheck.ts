/*
 * Supplies the last scan's warnings, their download rows and the command that starts a new scan,
 * for the current location. Warnings and scan time come from one status query, so they change
 * together. The limit is applied in isTooStrong alone, on which the other helpers build.
 */
import { useNavigate } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { locationAddress } from "~/services/session/addresses";
import { useCommand } from "~/ui/writes/useCommand";
import { type ProximityWarning, wifiJobsApi } from "../jobs/wifiJobs.slice";

const STRONGEST_ACCEPTABLE_DBM = -65;

const SCAN_TIME = { year: "numeric", month: "short", day: "numeric", hour: "numeric", minute: "2-digit", timeZoneName: "short" } as const;

/**
 * Signal levels are negative and stronger towards zero. The comparison is strict, so -65 is still
 * acceptable and -64 is too strong.
 */
export const isTooStrong = (signal: number) => signal > STRONGEST_ACCEPTABLE_DBM;

/**
 * One strong band is enough: -70 and -60 give true. A neighbour without signals gives false.
 */
export const isTooClose = ({ signals = {} }: { signals?: Record<string, number> }) => Object.values(signals).some(isTooStrong);

/**
 * One row stands for one parent, with its neighbours joined into single cells, as in "Bar is OK,
 * Spa is too Close". A parent without neighbours gets empty cells.
 */
export const toDownloadRow = ({ deviceName, macAddress, otherDevices = [] }: ProximityWarning) => ({
  "Parent Device Name": deviceName,
  "Parent Device MAC": macAddress,
  "Interfering Device Name": otherDevices.map((other) => other.deviceName).join(", "),
  Warning: otherDevices.map((other) => `${other.deviceName} is ${isTooClose(other) ? "too Close" : "OK"}`).join(", "),
});

export type ProximityDownloadRow = ReturnType<typeof toDownloadRow>;

export function useApProximityCheck({ skip = false } = {}) {
  const { customerId, locationId } = useLocationIds();
  const navigate = useNavigate();
  // Skipped as long as no location is known; the warnings then fall back to an empty list.
  const statusRead = wifiJobsApi.useGetWifiJobStatusQuery({ locationId }, { skip: skip || !locationId });
  const [start] = wifiJobsApi.useStartProximityCheckMutation();
  const { run, isBusy } = useCommand();
  const proximityWarnings = statusRead.currentData?.proximityWarnings ?? [];
  const lastScan = statusRead.currentData?.lastProximityScan;

  /** Answers whether the service has accepted the job, and has told the user either way. */
  const handleCheckProximity = async () =>
    Boolean(locationId) &&
    run({
      // unwrap turns a refused request into a rejected promise. Without it the mutation would
      // resolve with an error object.
      send: () => start({ locationId }).unwrap(),
      success: "Proximity check has started.",
      failure: "Failed to start proximity check.",
    });

  return {
    handleCheckProximity,
    handlePushToProximityPage() {
      if (customerId && locationId) navigate(locationAddress({ customerId, locationId }, "settings/ap-proximity-check"));
    },
    isLoading: isBusy,
    canStart: Boolean(locationId),
    statusRead,
    proximityWarnings,
    lastProximityScan: lastScan ? new Date(lastScan).toLocaleString(undefined, SCAN_TIME) : undefined,
    proximityWarningsForDownload: proximityWarnings.map(toDownloadRow),
  };
}
