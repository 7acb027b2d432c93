/*
 * Shows a snapshot of the widget's own device, fetching its address when the user asks.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { DevicesActions } from "~/services/facades/DevicesActions";
import { Snapshot } from "./Snapshot";

export default function CameraSnapshotWidget({ deviceId, deviceDetails: { connectionState } }: WidgetProps) {
  // Two states count as connected. In any other, `Snapshot` shows its disconnected message and
  // fetches nothing.
  const isConnected = connectionState === ConnectionState.Connected || connectionState === ConnectionState.CloudConnectedHubInvisible;

  async function fetchAddress() {
    const { url } = (await DevicesActions.getSnapshot({ deviceId })).data;
    // The error ends as "failed" in `Snapshot`.
    if (typeof url !== "string" || !url) throw new Error("No snapshot URL was returned from the server");
    return url;
  }

  return <Snapshot isConnected={isConnected} onFetchSnapshot={fetchAddress} />;
}
