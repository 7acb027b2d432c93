/*
 * Maps status strings to cells, each with a number and a label. The two mappings differ in their
 * fallback: a missing or unfamiliar device status reads as Unknown, a connection status as
 * Disconnected.
 */
import { type StatusCellTuple, statusCell } from "~/ui/health/statusCell";

export type ConnectionStatus = "NORMAL" | "LIMITED" | "DISCONNECTED";

export function getDeviceStatusCell({ status }: { status?: string | null }): StatusCellTuple {
  if (status === "DEVICE_STATUS_ONLINE") return statusCell(0, "Online");
  return status === "DEVICE_STATUS_OFFLINE" ? statusCell(1, "Offline") : statusCell(2, "Unknown");
}

export function getConnectionStatusCell({ status }: { status?: string | null }): StatusCellTuple {
  if (status === "NORMAL") return statusCell(0, "Normal");
  return status === "LIMITED" ? statusCell(1, "Limited") : statusCell(2, "Disconnected");
}

/** @unlinked No grid works a status out from counts. */
export function computeConnectionStatus(up: number, total: number): ConnectionStatus {
  // An empty total counts as normal and is tested first: 0 of 0 gives `NORMAL`, 3 of 5 `LIMITED`,
  // 0 of 5 `DISCONNECTED`.
  if (total === 0 || up === total) return "NORMAL";
  return up > 0 && up < total ? "LIMITED" : "DISCONNECTED";
}
