import { useCallback, useEffect, useState } from "react";
import { useDispatch } from "react-redux";
import { api } from "~/services/api";
import { useGetLocationsHeaderV1Query } from "~/services/slices/locationsHeaderV1.slice";
import { usePostLocationsScanV1Mutation } from "~/services/slices/locationsScanV1.slice";

const SCAN_POLL_MS = 3000;

// What a scan may have found.
const SCANNED_TAGS = ["devicesV1", "locationsLocationIdDiscoveredDevicesV1"] as never[];

type ScanPhase = "none" | "requested" | "running" | "complete" | "failed";

/** The location's header, followed closely while the on-site agent scans, whoever started the scan. */
export function useLiveLocationHeader(locationId: string) {
  const dispatch = useDispatch();
  const [scan, setScan] = useState<ScanPhase>("none");
  const [requestScan] = usePostLocationsScanV1Mutation();
  const { currentData: header, refetch } = useGetLocationsHeaderV1Query(
    { locationId },
    { refetchOnMountOrArgChange: true, pollingInterval: scan === "running" ? SCAN_POLL_MS : 0 },
  );

  // An agent that drops off in the middle of a scan never reports its end.
  const isAgentScanning = Boolean(header?.isScanning && header.isHubOnline);
  const isScanning = scan === "requested" || scan === "running";
  if (isAgentScanning && !isScanning) setScan("running");
  if (!isAgentScanning && scan === "running") setScan(header?.isHubOnline ? "complete" : "failed");

  useEffect(() => {
    if (scan === "complete") dispatch(api.util.invalidateTags(SCANNED_TAGS));
  }, [scan, dispatch]);

  const startScan = useCallback(async () => {
    if (isScanning) return;
    setScan("requested");
    const { error } = await requestScan({ locationId });
    setScan(error ? "failed" : "running");
  }, [isScanning, requestScan, locationId]);

  return { header, reloadHeader: refetch, scan, isScanning, startScan };
}
