import { useEffect, useReducer } from "react";
import { ConnectionState } from "~/services/devices/ConnectionState";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { getDeviceStatusMessage } from "./statusMessage";

const TICK_MS = 10_000;

export function DeviceStatusMessageCell({ row }: { row: DeviceListItem }) {
  // Each poll brings the same row for a device that is away, and so would leave its "for 5 seconds" standing for hours.
  const [, redraw] = useReducer((ticks) => ticks + 1, 0);
  const isAway = row.connectionState === ConnectionState.Disconnected;
  useEffect(() => {
    if (!isAway) return;
    const timer = setInterval(redraw, TICK_MS);
    return () => clearInterval(timer);
  }, [isAway]);

  const message = getDeviceStatusMessage(row, true);
  if (!message) return null;
  return (
    <span id={`device-list_${row.deviceId}_status-message`} className="cell-text" title={message}>
      {message}
    </span>
  );
}
