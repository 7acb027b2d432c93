import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { getDeviceStatusMessage } from "./statusMessage";

export function DeviceStatusMessageCell({ row }: { row: DeviceListItem }) {
  const message = getDeviceStatusMessage(row, true);
  if (!message) return null;
  return (
    <span id={`device-list_${row.deviceId}_status-message`} className="cell-text" title={message}>
      {message}
    </span>
  );
}
