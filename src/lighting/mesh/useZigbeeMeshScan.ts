import { use, useEffect, useState } from "react";
import { PrimaryControllerContext } from "~/devices/list/PrimaryControllerProvider";
import { useLocationIds } from "~/locations/useLocationIds";
import { takeTurn } from "~/services/requestOrder";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useCommand } from "~/ui/writes/useCommand";
import { useGetZigbeeInfoQuery, useStartZigbeeScanMutation, useStopZigbeeScanMutation } from "../lighting.slice";

const POLL_MS = 5000;
// A window that is found open may have been so since the poll before.
const DETECTED_AGE_MS = 5000;
// The service goes on reporting a closed window for a while after a start.
const SHORTEST_SCAN_MS = 10_000;
const GRACE_SECONDS = 20;

export type ZigbeeMeshNetwork = { id: string; name: string; isOnline: boolean; isScanning: boolean };

/** `isAccepted`: the service has agreed to this user's own start, so the time-out runs. */
type Scan = { phase: "idle" | "complete" | "failed" } | { phase: "scanning"; startedAt: number; isAccepted?: boolean };

/** Every user keeps a state of its own. They agree because all follow the same cached answer. */
export function useZigbeeMeshScan(timeoutSeconds = 60) {
  const { locationId } = useLocationIds();
  const controller = use(PrimaryControllerContext);
  const hasController = Boolean(controller.primaryControllerDeviceId);
  const [start] = useStartZigbeeScanMutation();
  const [stop] = useStopZigbeeScanMutation();
  const stopping = useCommand();
  const [scan, setScan] = useState<Scan>({ phase: "idle" });
  const isScanning = scan.phase === "scanning";

  const info = useGetZigbeeInfoQuery(
    { locationId },
    { skip: !locationId || !hasController, pollingInterval: isScanning ? POLL_MS : 0, ...ON_OPENING },
  );
  const mesh = info.currentData?.zigbee_info;
  const isWindowOpen = mesh?.join_window_open ?? false;
  const answeredReadAt = info.status === "fulfilled" ? info.startedTimeStamp : undefined;

  useEffect(() => {
    if (scan.phase !== "scanning") {
      if (isWindowOpen) setScan({ phase: "scanning", startedAt: Date.now() - DETECTED_AGE_MS });
      return;
    }
    const isReadSinceStart = answeredReadAt !== undefined && answeredReadAt >= scan.startedAt;
    if (!isWindowOpen && isReadSinceStart && Date.now() - scan.startedAt > SHORTEST_SCAN_MS) setScan({ phase: "complete" });
  }, [scan, isWindowOpen, answeredReadAt]);

  useEffect(() => {
    if (scan.phase !== "scanning" || !scan.isAccepted) return;
    const timer = setTimeout(() => setScan({ phase: "failed" }), (timeoutSeconds + GRACE_SECONDS) * 1000);
    return () => clearTimeout(timer);
  }, [scan, timeoutSeconds]);

  /** Over an uneven line a stop could else arrive before the start that it is to end. */
  const inTurn = <Answer>(send: () => Promise<Answer>) => takeTurn(`mesh scan ${locationId}`, send);

  async function scanMeshNetwork(meshId?: string) {
    if (!hasController) throw new Error("Device ID is not available");
    if (!meshId) throw new Error("Mesh ID is required");
    const started = { phase: "scanning", startedAt: Date.now() } as const;
    setScan(started);
    const { error } = await inTurn(async () => start({ locationId, zigbee_scanner_id: meshId, timeout: timeoutSeconds }));
    const next: Scan = error ? { phase: "failed" } : { ...started, isAccepted: true };
    setScan((current) => (current === started ? next : current));
  }

  async function stopScanMeshNetwork() {
    if (!hasController) throw new Error("Device ID is not available");
    const send = () => inTurn(() => stop({ locationId }).unwrap());
    const isStopped = await stopping.run({ send, failure: "Failed to stop scanning mesh." });
    // After a refusal the scan runs to its own end, for which it still needs its start mark.
    if (isStopped) setScan((current) => (current.phase === "scanning" ? { phase: "idle" } : current));
  }

  const phase = hasController ? scan.phase : "idle";
  return {
    meshNetworks: (mesh?.zservers ?? []).map(
      ({ deviceId, name }): ZigbeeMeshNetwork => ({ id: deviceId, name: name || deviceId, isOnline: true, isScanning: isWindowOpen }),
    ),
    isMeshNetworksLoading: info.isLoading,
    isMeshNetworksUnread: hasController ? info.isError && !info.currentData : controller.isError,
    reloadMeshNetworks: hasController ? info.refetch : controller.refetch,
    isScanning: phase === "scanning",
    isScanningComplete: phase === "complete",
    isScanningFailed: phase === "failed",
    isStopScanDisabled: stopping.isBusy,
    scanMeshNetwork,
    stopScanMeshNetwork,
  };
}
