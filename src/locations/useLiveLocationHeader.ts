import { useCallback, useEffect, useState } from "react";
import { useDispatch } from "react-redux";
import { api } from "~/services/api";
import { isFailedRead } from "~/services/failure";
import { locationHeaderApi, usePostLocationsScanV1Mutation } from "~/services/slices/locationHeader.slice";

const BUSY_POLL_MS = 3000;
const AWAITED_POLL_MS = 15_000;

const readHeader = locationHeaderApi.endpoints.getLocationsHeaderV1;

// What a scan may have found.
const SCANNED_TAGS = ["devicesV1", "locationsLocationIdDiscoveredDevicesV1"] as never[];

type ScanPhase = "none" | "requested" | "running" | "complete" | "failed" | "takeover" | "takeover ended";

/** The location's header, followed closely while the on-site agent scans or takes a system over, whoever started that. */
export function useLiveLocationHeader(locationId: string) {
  const dispatch = useDispatch();
  const [scan, setScan] = useState<ScanPhase>("none");
  const [requestScan] = usePostLocationsScanV1Mutation();
  const state = readHeader.useQueryState({ locationId });
  const header = state.currentData;
  const isHeaderMissing = isFailedRead(state);
  const isAgentAtWork = scan === "running" || scan === "takeover";
  const isBusy = isAgentAtWork || header?.isTakeoverRunning;
  // An agent comes back, or ends a test of its own, without anybody's doing.
  const isAwaited = isHeaderMissing || (header?.hasScanDevice && !(header.isHubOnline && header.isHubIdle));
  const { refetch } = readHeader.useQuerySubscription(
    { locationId },
    { refetchOnMountOrArgChange: true, pollingInterval: isBusy ? BUSY_POLL_MS : isAwaited ? AWAITED_POLL_MS : 0 },
  );

  // An agent that drops off in the middle of a scan never reports its end.
  const isAgentScanning = Boolean(header?.isScanning && header.isHubOnline);
  const isScanning = scan === "requested" || isAgentAtWork;
  if (isAgentScanning && !isScanning) setScan(header?.isTakeoverRunning ? "takeover" : "running");
  // A takeover tells its own end, and one that was refused has scanned nothing.
  const successfulEnd = scan === "takeover" ? "takeover ended" : "complete";
  if (!isAgentScanning && isAgentAtWork) setScan(header?.isHubOnline ? successfulEnd : "failed");

  useEffect(() => {
    if (scan === "complete" || scan === "takeover ended") dispatch(api.util.invalidateTags(SCANNED_TAGS));
  }, [scan, dispatch]);

  const startScan = useCallback(async () => {
    if (isScanning) return;
    setScan("requested");
    const { error } = await requestScan({ locationId });
    setScan(error ? "failed" : "running");
  }, [isScanning, requestScan, locationId]);

  return { header, isHeaderMissing, reloadHeader: refetch, scan, isScanning, startScan };
}
